// What to tell the author of a class whose member refers to nothing.
#include "platform/SceneObject.h"

namespace platform {

namespace {

/// Whose member it is; null if it is no component's.
Component const* OwnerOf(void const* reference)
{
    auto const* address = static_cast<char const*>(reference);
    Component const* owner = nullptr;
    for (auto const* tree : SceneTree::All())
        for (auto const& root : tree->Roots())
            root->Walk([&](SceneObject& object) {
                for (auto const& component : object.GetComponents())
                {
                    auto const* start = static_cast<char const*>(dynamic_cast<void const*>(component.Get()));
                    if (address >= start && address < start + component->GetType().size)
                        owner = component.Get();
                }
                return !owner;
            });
    return owner;
}

std::string Describe(std::string_view type, Component const& owner, void const* reference)
{
    auto const offset = static_cast<char const*>(reference) - static_cast<char const*>(dynamic_cast<void const*>(&owner));
    auto const& [name, size, fields, add] = owner.GetType();
    std::string_view before;
    for (auto const& field : fields())
    {
        if (field.offset == offset)
            return fmt::format("{}::{}", name, field.name);
        if (field.offset < offset)
            before = field.name;
    }
    auto place = before.empty() ? std::string("first") : fmt::format("behind {}", before);
    return fmt::format("the {} that stands {} in {}, but not in its FIELDS,", type, place, name);
}

}

void ThrowMissing(std::string_view type, bool wasSet, void const* reference)
{
    auto const* owner = OwnerOf(reference);
    auto what = owner ? Describe(type, *owner, reference) : std::string(type);
    throw std::runtime_error(fmt::format("{} {}", what, wasSet ? "was used after it had been destroyed" : "is missing"));
}

}
