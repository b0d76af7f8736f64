// Searches over all scenes, and what is done to whole trees of objects.
#pragma once

#include "platform/SceneObject.h"

namespace Extensions::EngineUtility {

/// "Root/Panel/Label", from the top down to the object itself.
std::string GetHierarchyPath(SceneObject const& object);

/// The names between the two, root and target left out.
std::string GetChildHierarchyPath(SceneObject const& root, SceneObject const& target);

void SetLayer(int layer, SceneObject& target, bool withChildren = true);

/// Copies that all carry the same name.
std::vector<SceneObject*> Instantiate(SceneObject const& original, SceneObject* parent, int count);

/// Of this type or interface: the active ones that live as long as the program, then all in the loaded scenes.
template <class T>
std::vector<T*> FindObjectsOfType()
{
    std::vector<T*> all;
    auto const* persistent = &SceneTree::Persistent();
    auto add = [&](SceneTree const& tree) {
        for (auto const& root : tree.Roots())
            std::ranges::copy(root->GetAllInChildren<T>(&tree != persistent), std::back_inserter(all));
    };
    add(*persistent);
    for (auto const* tree : SceneTree::All())
        if (tree != persistent && tree->IsAwake())
            add(*tree);
    return all;
}

template <class T>
T* FindObjectOfType()
{
    auto all = FindObjectsOfType<T>();
    return all.empty() ? nullptr : all.front();
}

}
