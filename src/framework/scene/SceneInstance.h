// One loaded scene.
#pragma once

#include "framework/scene/SceneBase.h"

namespace Modules::Scene {

class SceneInstance : public Managed
{
public:
    /// Remembers which roots are active now: these are the ones it switches.
    SceneInstance(Scenes identifier, Own<SceneTree> tree);

    Scenes Identifier() const { return identifier; }
    SceneTree* Tree() const { return tree.Get(); }
    SceneBase* Scene() const { return scene.Get(); }

    bool IsEnable() const { return isEnable; }
    void Enable() { Switch(true); }
    void Disable() { Switch(false); }

    /// Ends the scene's objects.
    void Unload() { tree = nullptr; }
    bool IsLoaded() const { return bool(tree); }

private:
    void Switch(bool enable);

    Scenes identifier;
    Own<SceneTree> tree;
    Ref<SceneBase> scene;
    std::vector<Ref<SceneObject>> activeRoots;
    bool isEnable = true;
};

using Instance = Own<SceneInstance>;

}
