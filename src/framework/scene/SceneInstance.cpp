#include "framework/scene/SceneInstance.h"

namespace Modules::Scene {

SceneInstance::SceneInstance(Scenes identifier, Own<SceneTree> loaded) : identifier(identifier), tree(std::move(loaded))
{
    for (auto const& root : tree->Roots())
    {
        if (!scene)
            scene = root->GetInChildren<SceneBase>(true);
        if (root->IsActiveSelf())
            activeRoots.emplace_back(root.Get());
    }
}

void SceneInstance::Switch(bool enable)
{
    if (!tree || isEnable == enable)
        return;
    isEnable = enable;
    for (auto const& root : activeRoots)
    {
        if (!root || root->Parent() || &root->Tree() != tree.Get())
            continue;
        auto* marker = root->Get<IgnoreControl>();
        if (!marker || !marker->ignoreActive)
            root->SetActive(enable);
    }
}

}
