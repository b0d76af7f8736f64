// Components of which the running game keeps one, though several scenes bring their own.
#pragma once

#include "platform/SceneObject.h"

namespace Modules::Scene {

enum class DuplicatedAction { DisableComponent, DisableSceneObject, DestroySceneObject };

struct DuplicatedSettings
{
    ComponentType const* type;
    bool requireSuspend = false;  ///< switched off while a new scene wakes
    DuplicatedAction duplicateAction = DuplicatedAction::DestroySceneObject;
};

class UniqueComponents
{
public:
    explicit UniqueComponents(std::vector<DuplicatedSettings> settings) : settings(std::move(settings)) {}

    /// Keeps the first of each kind, which moves to the persistent tree, and removes the others.
    void Collect(SceneTree const& tree);
    void Register(ComponentType const& type, Component& component);

    void Suspend();
    void Resume();

private:
    void CollectType(DuplicatedSettings const& setting, std::vector<Component*> const& all);

    std::vector<DuplicatedSettings> settings;
    std::map<ComponentType const*, Ref<Component>> captured;
    std::vector<Ref<Component>> suspended;
    int suspendCount = 0;
};

}
