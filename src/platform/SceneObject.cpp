#include "platform/SceneObject.h"

namespace platform {

namespace {

std::vector<Ref<SceneObject>> doomed;

}

SceneObject::SceneObject(std::string name, SceneTree& tree) : name(std::move(name)), tree(&tree), treeMemory(&tree) {}

SceneObject& SceneObject::AddChild(std::string childName)
{
    auto& child = *children.emplace_back(Make<SceneObject>(std::move(childName), *tree));
    child.parent = this;
    child.layer = layer;
    child.UpdateActive();
    return child;
}

SceneObject::Children& SceneObject::Siblings() const
{
    return parent ? parent->children : tree->roots;
}

size_t SceneObject::SiblingIndex() const
{
    auto const& siblings = Siblings();
    return size_t(std::ranges::find(siblings, this, &Own<SceneObject>::Get) - siblings.begin());
}

void SceneObject::SetSiblingIndex(size_t index)
{
    auto& siblings = Siblings();
    auto self = Detach();
    if (!self)
        return;
    siblings.insert(siblings.begin() + ptrdiff_t(std::min(index, siblings.size())), std::move(self));
}

Own<SceneObject> SceneObject::Detach()
{
    auto& siblings = Siblings();
    auto place = std::ranges::find(siblings, this, &Own<SceneObject>::Get);
    if (place == siblings.end())
        return {};
    auto self = std::move(*place);
    siblings.erase(place);
    return self;
}

void SceneObject::SetParent(SceneObject* newParent, bool keepWorldPose)
{
    for (auto* above = newParent; above; above = above->parent)
        if (above == this)
            throw std::logic_error(fmt::format("{} cannot be put below itself", name));

    auto position = transform.Position();
    auto rotation = transform.Rotation();
    auto self = Detach();
    if (!self)
        return;
    parent = newParent;
    if (newParent && newParent->tree != tree)
        MoveTo(*newParent->tree);
    Siblings().push_back(std::move(self));
    if (keepWorldPose)
    {
        transform.SetPosition(position);
        transform.SetRotation(rotation);
    }
    UpdateActive();
}

void SceneObject::MoveToRoot(SceneTree& newTree)
{
    auto self = Detach();
    if (!self)
        return;
    parent = nullptr;
    MoveTo(newTree);
    newTree.roots.push_back(std::move(self));
    UpdateActive();
}

void SceneObject::MoveTo(SceneTree& newTree)
{
    Walk([&](SceneObject& object) {
        object.tree = &newTree;
        object.treeMemory = Keep(&newTree);
        return true;
    });
}

void SceneObject::SetActive(bool active)
{
    activeSelf = active;
    UpdateActive();
}

void SceneObject::UpdateActive()
{
    bool active = activeSelf && IsAlive() && (parent ? parent->isActive : tree->isAwake);
    if (active == isActive)
        return;
    isActive = active;

    // Hooks may add or remove components and children.
    for (auto const& component : std::vector(components))
        component->Switch();
    for (auto const& child : Children(children))
        child->UpdateActive();
}

void SceneObject::Destroy()
{
    doomed.push_back(this);
}

void SceneObject::DestroyNow()
{
    Detach();
}

void SceneObject::OnRelease()
{
    activeSelf = false;
    UpdateActive();
    for (auto const& component : std::vector(components))
        component->End();

    // What ends here may still look for its siblings.
    std::exchange(children, {}).clear();
    std::exchange(components, {}).clear();
    parent = nullptr;
}

void SceneObject::Adopt(Component& component, ComponentType const& type)
{
    component.type = &type;
    components.emplace_back(&component);
    component.Switch();
}

SceneObject* SceneObject::Find(std::string_view path) const
{
    auto slash = path.find('/');
    auto child = std::ranges::find(children, path.substr(0, slash), [](auto const& object) { return std::string_view(object->name); });
    if (child == children.end())
        return nullptr;
    return slash == path.npos ? child->Get() : (*child)->Find(path.substr(slash + 1));
}

SceneObject* SceneObject::FindDeep(std::string_view wanted) const
{
    if (auto* direct = Find(wanted))
        return direct;
    for (auto const& child : children)
        if (auto* found = child->FindDeep(wanted))
            return found;
    return nullptr;
}

bool SceneObject::Walk(std::function<bool(SceneObject&)> const& visit, bool withInactive) const
{
    if (!withInactive && !isActive)
        return true;
    if (!visit(const_cast<SceneObject&>(*this)))
        return false;
    return std::ranges::all_of(children, [&](auto const& child) { return child->Walk(visit, withInactive); });
}

namespace {

/// Ends with EndPersistent or never: after main() what its objects refer to is gone.
Own<SceneTree>& PersistentTree()
{
    static auto* tree = new Own<SceneTree>;
    return *tree;
}

std::vector<SceneTree*>& Trees()
{
    static std::vector<SceneTree*> trees;
    return trees;
}

}

SceneTree::SceneTree(std::string name) : name(std::move(name))
{
    Trees().push_back(this);
}

SceneTree::~SceneTree()
{
    std::erase(Trees(), this);
}

std::vector<SceneTree*> const& SceneTree::All()
{
    return Trees();
}

SceneObject& SceneTree::Add(std::string rootName)
{
    auto& root = *roots.emplace_back(Make<SceneObject>(std::move(rootName), *this));
    root.UpdateActive();
    return root;
}

void SceneTree::Wake()
{
    isAwake = true;
    for (auto const& root : SceneObject::Children(roots))
        root->UpdateActive();
}

void SceneTree::OnRelease()
{
    while (!roots.empty())
        roots.back()->DestroyNow();
}

SceneTree& SceneTree::Persistent()
{
    auto& tree = PersistentTree();
    if (!tree)
    {
        tree = Make<SceneTree>("Persistent");
        tree->Wake();
    }
    return *tree;
}

void SceneTree::EndPersistent()
{
    PersistentTree() = nullptr;
}

void SceneTree::DestroyDoomed()
{
    for (auto const& object : std::exchange(doomed, {}))
        if (object)
            object->DestroyNow();
}

}
