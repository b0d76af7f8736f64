#include "framework/scene/UniqueComponents.h"

namespace Modules::Scene {

void UniqueComponents::Collect(SceneTree const& tree)
{
    std::vector<Component*> all;
    for (auto const& root : tree.Roots())
        std::ranges::copy(root->GetAllInChildren<Component>(true), std::back_inserter(all));
    for (auto const& setting : settings)
        CollectType(setting, all);
}

void UniqueComponents::CollectType(DuplicatedSettings const& setting, std::vector<Component*> const& all)
{
    for (auto* component : all)
    {
        if (&component->GetType() != setting.type || !component->IsEnabled())
            continue;
        auto const& kept = captured[setting.type];
        if (!kept)
            Register(*setting.type, *component);
        else if (kept == component)
            continue;
        else if (setting.duplicateAction == DuplicatedAction::DisableComponent)
            component->SetEnabled(false);
        else
        {
            component->Object().SetActive(false);
            if (setting.duplicateAction == DuplicatedAction::DestroySceneObject)
                component->Object().Destroy();
        }
    }
}

void UniqueComponents::Register(ComponentType const& type, Component& component)
{
    auto& kept = captured[&type];
    if (kept == &component)
        return;
    if (kept)
        kept->Object().DestroyNow();
    kept = &component;

    auto& persistent = SceneTree::Persistent();
    if (&component.Object().Tree() == &persistent)
        return;
    component.Object().MoveToRoot(persistent);
}

void UniqueComponents::Suspend()
{
    if (suspendCount++ > 0)
        return;
    for (auto const& setting : settings)
    {
        auto const& kept = captured[setting.type];
        if (!setting.requireSuspend || !kept || !kept->IsEnabled())
            continue;
        suspended.push_back(kept);
        kept->SetEnabled(false);
    }
}

void UniqueComponents::Resume()
{
    if (--suspendCount > 0)
        return;
    suspendCount = 0;
    for (auto const& component : std::exchange(suspended, {}))
        if (component)
            component->SetEnabled(true);
}

}
