#include "platform/SceneObject.h"

namespace platform {

namespace {

using Copies = std::unordered_map<Managed const*, Managed*>;

/// A component's constructor may have added another one already.
Component& FindOrAdd(SceneObject& object, ComponentType const& type, Copies const& copies)
{
    for (auto const& component : object.GetComponents())
        if (&component->GetType() == &type
            && std::ranges::none_of(copies, [&](auto const& pair) { return pair.second == component.Get(); }))
            return *component;
    return type.add(object);
}

void CopyObject(SceneObject const& from, SceneObject& to, Copies& copies)
{
    copies[&from] = &to;
    to.tag = from.tag;
    to.layer = from.layer;
    to.transform.localPosition = from.transform.localPosition;
    to.transform.localRotation = from.transform.localRotation;
    to.transform.localScale = from.transform.localScale;

    for (auto const& original : from.GetComponents())
    {
        auto const& type = original->GetType();
        auto& copy = FindOrAdd(to, type, copies);
        copies[original.Get()] = &copy;
        for (auto const& field : type.fields())
            if (field.type->assign)
                field.type->assign(reinterpret_cast<char*>(&copy) + field.offset,
                                   reinterpret_cast<char const*>(original.Get()) + field.offset);
        copy.SetEnabled(original->IsEnabled());
    }
    for (auto const& child : from.GetChildren())
        CopyObject(*child, to.AddChild(child->name), copies);
}

void AimInside(Type const& type, void* value, Copies const& copies)
{
    switch (type.kind)
    {
    case Kind::Ref:
        if (auto copy = copies.find(type.ref->get(value)); copy != copies.end())
            type.ref->set(value, copy->second);
        break;
    case Kind::Record:
        for (auto const& field : type.fields())
            AimInside(*field.type, static_cast<char*>(value) + field.offset, copies);
        break;
    case Kind::List:
        for (size_t i = 0; i < type.list->size(value); ++i)
            AimInside(*type.element, type.list->at(value, i), copies);
        break;
    default:
        break;
    }
}

void ShowAsOriginal(SceneObject const& from, SceneObject& to)
{
    for (size_t i = 0; i < from.GetChildren().size(); ++i)
        ShowAsOriginal(*from.GetChildren()[i], *to.GetChildren()[i]);
    to.SetActive(from.IsActiveSelf());
}

}

SceneObject& Instantiate(SceneObject const& original, SceneObject* parent)
{
    auto name = original.name + " (Clone)";
    auto& copy = parent ? parent->AddChild(name) : original.Tree().Add(name);

    // It wakes only when every member has its value.
    copy.SetActive(false);
    Copies copies;
    CopyObject(original, copy, copies);
    for (auto const& [from, to] : copies)
        if (auto* component = dynamic_cast<Component*>(to))
            for (auto const& field : component->GetType().fields())
                AimInside(*field.type, reinterpret_cast<char*>(component) + field.offset, copies);
    ShowAsOriginal(original, copy);
    return copy;
}

}
