#include "utility/EngineUtility.h"

namespace Extensions::EngineUtility {

namespace {

/// Names from the one below `top` down to `object`.
std::string PathBelow(SceneObject const* top, SceneObject const* object)
{
    if (!object || object == top)
        return "";
    auto above = PathBelow(top, object->Parent());
    return above.empty() ? object->name : above + "/" + object->name;
}

}

std::string GetHierarchyPath(SceneObject const& object)
{
    return PathBelow(nullptr, &object);
}

std::string GetChildHierarchyPath(SceneObject const& root, SceneObject const& target)
{
    return PathBelow(&root, target.Parent());
}

void SetLayer(int layer, SceneObject& target, bool withChildren)
{
    target.layer = layer;
    if (withChildren)
        for (auto const& child : target.GetChildren())
            SetLayer(layer, *child);
}

std::vector<SceneObject*> Instantiate(SceneObject const& original, SceneObject* parent, int count)
{
    std::vector<SceneObject*> copies;
    for (int i = 0; i < count; ++i)
    {
        copies.push_back(&platform::Instantiate(copies.empty() ? original : *copies.front(), parent));
        copies.back()->name = copies.front()->name;
    }
    return copies;
}

}
