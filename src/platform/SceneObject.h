// The tree of a scene: objects with a name, a place, children and components.
#pragma once

#include "platform/Component.h"
#include "platform/Transform.h"

namespace platform {

class SceneTree;

template <class C>
ComponentType const& ComponentTypeOf();

class SceneObject final : public Managed
{
public:
    using Children = std::vector<Own<SceneObject>>;

    SceneObject(std::string name, SceneTree& tree);

    std::string name;
    std::string tag;
    int layer = 0;
    Transform transform{*this};

    SceneTree& Tree() const { return *tree; }
    SceneObject* Parent() const { return parent; }
    Children const& GetChildren() const { return children; }
    std::span<Own<Component> const> GetComponents() const { return components; }

    SceneObject& AddChild(std::string name);
    /// Null makes it a root of its tree. Keeps the local pose unless told otherwise.
    void SetParent(SceneObject* parent, bool keepWorldPose = false);
    /// Makes it a root of another tree.
    void MoveToRoot(SceneTree& tree);
    size_t SiblingIndex() const;
    void SetSiblingIndex(size_t index);

    void SetActive(bool active);
    bool IsActiveSelf() const { return activeSelf; }
    /// Active itself, and so is everything above it.
    bool IsActive() const { return isActive; }

    /// Takes effect before the frame is drawn.
    void Destroy();
    void DestroyNow();

    template <class C>
    C& Add();
    /// The first component of this type or interface, or null.
    template <class C>
    C* Get() const;
    template <class C>
    C& GetOrAdd()
    {
        auto* found = Get<C>();
        return found ? *found : Add<C>();
    }
    template <class C>
    C* GetInParents() const;
    /// Depth first, this object included.
    template <class C>
    C* GetInChildren(bool withInactive = false) const;
    template <class C>
    std::vector<C*> GetAllInChildren(bool withInactive = false) const;

    /// A direct child, or one deeper down by "name/name". Null if there is none.
    SceneObject* Find(std::string_view path) const;
    /// An object of this name below this one: a direct child before any deeper one, then depth first.
    SceneObject* FindDeep(std::string_view name) const;

    /// Makes a component of class C: what ComponentTypeOf<C>().add calls.
    template <class C>
    static Component& AddNew(SceneObject& object)
    {
        object.Expect();
        auto* component = new C;
        object.Adopt(*component, ComponentTypeOf<C>());
        return *component;
    }

    /// Calls `visit` for this object and all below it, parents first. It stops when `visit` returns false.
    bool Walk(std::function<bool(SceneObject&)> const& visit, bool withInactive = true) const;

private:
    friend class SceneTree;
    friend class Component;
    friend struct Hooks;

    void OnRelease() override;
    void Expect();
    void Adopt(Component& component, ComponentType const& type);
    void UpdateActive();
    void MoveTo(SceneTree& newTree);
    Children& Siblings() const;
    /// Takes it out of the tree. None if it has left already, because it ends.
    Own<SceneObject> Detach();

    SceneTree* tree;
    Keep treeMemory;
    SceneObject* parent = nullptr;
    Children children;
    std::vector<Own<Component>> components;
    bool activeSelf = true;
    bool isActive = false;
};

/// A scene's roots. Its objects sleep until the tree is woken.
class SceneTree : public Managed
{
public:
    explicit SceneTree(std::string name);
    ~SceneTree() override;

    std::string name;

    SceneObject& Add(std::string name);
    SceneObject::Children const& Roots() const { return roots; }

    void Wake();
    bool IsAwake() const { return isAwake; }

    /// Objects that live as long as the program.
    static SceneTree& Persistent();
    static void EndPersistent();
    /// Every tree there is, oldest first.
    static std::vector<SceneTree*> const& All();
    /// Ends what was destroyed in this frame.
    static void DestroyDoomed();

private:
    friend class SceneObject;
    void OnRelease() override;

    SceneObject::Children roots;
    bool isAwake = false;
};

/// A deep copy under `parent`, or as a root of the original's tree. References that point
/// inside the original point inside the copy. The name gets " (Clone)".
SceneObject& Instantiate(SceneObject const& original, SceneObject* parent = nullptr);

template <class C>
C& SceneObject::Add()
{
    return static_cast<C&>(ComponentTypeOf<C>().add(*this));
}

template <class C>
C* SceneObject::Get() const
{
    for (auto const& component : components)
        if (auto* found = dynamic_cast<C*>(component.Get()))
            return found;
    return nullptr;
}

template <class C>
C* SceneObject::GetInParents() const
{
    for (auto* object = this; object; object = object->parent)
        if (auto* found = object->Get<C>())
            return found;
    return nullptr;
}

template <class C>
C* SceneObject::GetInChildren(bool withInactive) const
{
    C* found = nullptr;
    Walk([&](SceneObject& object) { return !(found = object.Get<C>()); }, withInactive);
    return found;
}

template <class C>
std::vector<C*> SceneObject::GetAllInChildren(bool withInactive) const
{
    std::vector<C*> all;
    Walk([&](SceneObject& object) {
        for (auto const& component : object.components)
            if (auto* found = dynamic_cast<C*>(component.Get()))
                all.push_back(found);
        return true;
    }, withInactive);
    return all;
}

/// Makes each class whose type is asked for anywhere known by name from the program's start.
template <class C>
struct Registered
{
    static inline bool const done = (RegisterComponent(ComponentTypeOf<C>()), true);
};

template <class C>
ComponentType const& ComponentTypeOf()
{
    static constexpr auto fields = []() -> FieldList {
        if constexpr (HasFields<C>)
            return C::Fields();
        else
            return {};
    };
    static constexpr auto add = [](SceneObject& object) -> Component& { return SceneObject::AddNew<C>(object); };
    static constexpr auto name = NameOfType<C>();
    static constexpr ComponentType type{name.substr(name.rfind(':') + 1), sizeof(C), fields, add};
    (void)&Registered<C>::done;
    return type;
}

/// In the .cpp of a component class: content files may name it though no code makes one.
#define CONTENT_COMPONENT(Type_) \
    [[maybe_unused]] static auto const& known##Type_ = ::platform::ComponentTypeOf<Type_>();

template <class T>
struct TypeMaker<Ref<T>>
{
    static constexpr RefOps ops{
        [](void const* ref) -> Managed* { return static_cast<Ref<T> const*>(ref)->Get(); },
        [](void* ref, Managed* object) {
            auto* typed = dynamic_cast<T*>(object);
            *static_cast<Ref<T>*>(ref) = typed;
            return typed || !object;
        },
        []() -> ComponentType const* {
            if constexpr (std::is_base_of_v<Component, T> && std::is_default_constructible_v<T>)
                return &ComponentTypeOf<T>();
            else
                return nullptr;
        }};

    static constexpr Type Make()
    {
        return {.kind = Kind::Ref, .size = sizeof(Ref<T>), .ref = &ops, .assign = &AssignValue<Ref<T>>};
    }
};

}
