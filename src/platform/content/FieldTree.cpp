#include "platform/content/FieldTree.h"

#include "platform/IsBelow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Look.h"

namespace platform {

namespace {

bool HasReferences(FieldList fields)
{
    return std::ranges::any_of(fields, [](auto const& field) { return field.type->kind == Kind::Ref; });
}

/// Places in reading order around the middle of the room, in as many columns as keep them wide.
Rect Cell(size_t index, size_t count, glm::vec2 room)
{
    constexpr float wantedShape = 4;
    auto columns = std::min(count, size_t(std::ceil(std::sqrt(float(count) * room.x / room.y / wantedShape))));
    auto rows = (count + columns - 1) / columns;
    glm::vec2 cell = room / glm::vec2(columns, rows);
    glm::vec2 corner = cell * glm::vec2(index % columns, rows - 1 - index / columns) - room / 2.f;
    return {corner + cell * 0.05f, corner + cell * 0.95f};
}

/// Dark by itself and not by its colour, so that a picture which replaces it shows its own colours.
std::shared_ptr<Sprite const> const& Blank()
{
    static auto const sprite = [] {
        Bitmap picture({2, 2});
        for (int i = 0; i < 4; ++i)
            std::memcpy(picture.At(i % 2, i / 2), "\x20\x28\x38\xff", 4);
        return std::make_shared<Sprite const>(std::make_shared<Texture>(std::move(picture)));
    }();
    return sprite;
}

}

bool Aim(Type const& type, void* reference, SceneObject& object)
{
    return type.ref->set(reference, &object) || std::ranges::any_of(object.GetComponents(), [&](auto const& component) {
        return type.ref->set(reference, component.Get());
    });
}

SceneObject* ObjectOf(Managed* target)
{
    auto* component = dynamic_cast<Component*>(target);
    return component ? &component->Object() : dynamic_cast<SceneObject*>(target);
}

Component& FieldTree::Add(SceneObject& object, ComponentType const& type)
{
    for (auto const& present : object.GetComponents())
        if (&present->GetType() == &type)
            return *present;

    auto& component = type.add(object);
    if (dynamic_cast<Control*>(&component))
        return component;

    std::vector<Slot> open;
    FindSlots(type.fields(), &component, object, open);
    slots.insert(slots.end(), open.begin(), open.end());
    std::erase_if(open, AimAtPresent);
    if (isFinishing)
        std::erase_if(open, [this](Slot const& slot) { return Dress(slot); });
    auto space = room && IsMade(object) ? object.transform.rect->SizeDelta() : room.value_or(glm::vec2(1));
    for (size_t i = 0; i < open.size(); ++i)
        Make(open[i], Cell(i, open.size(), space));
    return component;
}

SceneObject& FieldTree::AddChild(SceneObject& parent, std::string const& name)
{
    auto& child = parent.AddChild(name);
    for (auto* above = &parent; above; above = above->Parent())
        for (auto const& list : std::vector(lists))
            if (auto const* type = list.type->element->ref->component(); type && list.name == name && list.owner == above)
                return Add(child, *type).Object();
    return child;
}

void FieldTree::FindSlots(FieldList fields, void* record, SceneObject& owner, std::vector<Slot>& found)
{
    for (auto const& [name, offset, type] : fields)
    {
        void* value = static_cast<char*>(record) + offset;
        if (type->kind == Kind::Ref && !type->ref->get(value))
            found.push_back({std::string(name), type, value, owner});
        else if (type->kind == Kind::Record)
            FindSlots(type->fields(), value, owner, found);
        else if (type->kind == Kind::List && type->element->kind == Kind::Ref && type->list->size(value) == 0)
        {
            type->list->resize(value, 1);
            found.push_back({std::string(name), type->element, type->list->at(value, 0), owner});
            lists.push_back({std::string(name), type, value, owner});
        }
    }
}

bool FieldTree::AimAtPresent(Slot const& slot)
{
    auto* named = slot.owner->FindDeep(slot.name);
    if (named && Aim(*slot.type, slot.reference, *named))
        return true;

    // Who refers to the class of something above means that one: to make another would never end.
    auto const* wanted = slot.type->ref->component();
    if (!wanted || !HasReferences(wanted->fields()))
        return false;
    for (auto* above = slot.owner.Get(); above; above = above->Parent())
        for (auto const& component : above->GetComponents())
            if (&component->GetType() == wanted)
                return slot.type->ref->set(slot.reference, component.Get());
    return false;
}

void FieldTree::Make(Slot const& slot, Rect const& place)
{
    auto& object = slot.owner->AddChild(slot.name);
    made.emplace(&object, Keep(&object));
    if (room)
    {
        auto& rect = object.Add<RectTransform>();
        rect.SetSizeDelta(place.Size());
        rect.SetAnchoredPosition(place.Center());
    }
    AddWhatFits(object, slot);
    if (room)
        ShowName(object);
}

/// Controls show their names by themselves.
void FieldTree::ShowName(SceneObject& object)
{
    if (auto* text = object.Get<Text>())
    {
        text->SetStyle({.size = 40, .align = TextAlign::Center, .vertical = TextVertical::Middle, .overflow = TextOverflow::Shrink});
        return text->SetText(object.name);
    }
    if (auto* image = object.Get<Image>())
        image->SetSprite(Blank());
    if (object.Get<Control>() || !object.GetChildren().empty())
        return;
    auto& label = Look::AddLabel(object, object.name);
    label.SetColor(Look::Hint);
    label.SetTouchable(false);
    signs[&object] = label.Object();
}

void FieldTree::TakeOver(SceneObject const& object)
{
    made.erase(&object);
    if (auto sign = signs.extract(&object); sign && sign.mapped())
        sign.mapped()->DestroyNow();
}

void FieldTree::AddWhatFits(SceneObject& object, Slot const& slot)
{
    if (auto const* type = slot.type->ref->component())
        Add(object, *type);
    // Some references take any of several classes.
    for (auto const* type : {&ComponentTypeOf<Image>(), &ComponentTypeOf<Button>()})
    {
        if (Aim(*slot.type, slot.reference, object) || !room)
            return;
        Add(object, *type);
    }
    Aim(*slot.type, slot.reference, object);
}

/// Its own children before deeper ones.
std::vector<SceneObject*> FieldTree::Given(Slot const& slot) const
{
    std::vector<SceneObject*> given;
    slot.owner->Walk([&](SceneObject& object) {
        if (object.name == slot.name && &object != slot.owner.Get() && !IsMade(object))
            given.push_back(&object);
        return true;
    });
    std::ranges::stable_partition(given, [&](auto* object) { return object->Parent() == slot.owner.Get(); });
    return given;
}

/// The object itself fits, or a part of it, such as the text on a plate.
static bool AimWithin(Type const& type, void* reference, SceneObject& object)
{
    bool isAimed = false;
    object.Walk([&](SceneObject& part) { return !(isAimed = Aim(type, reference, part)); });
    return isAimed;
}

void FieldTree::Settle(Slot const& slot)
{
    auto* present = ObjectOf(slot.type->ref->get(slot.reference));
    bool const isAbove = present && IsBelow(slot.owner.Get(), *present);  // as long as nothing was called like the field
    if (present && !IsMade(*present) && !isAbove)
        return;

    auto given = Given(slot);
    auto fits = [&](auto* object) { return Aim(*slot.type, slot.reference, *object); };
    auto holds = [&](auto* object) { return AimWithin(*slot.type, slot.reference, *object); };
    if (std::ranges::any_of(given, fits) || std::ranges::any_of(given, holds))
    {
        if (present && !isAbove)
            present->DestroyNow();
        return;
    }
    if (!present && !AimAtPresent(slot))
        Dress(slot);
}

bool FieldTree::Dress(Slot const& slot)
{
    auto const given = Given(slot);
    auto const* type = slot.type->ref->component();
    return type && !given.empty() && slot.type->ref->set(slot.reference, &Add(*given.front(), *type));
}

/// As single fields do, lists give their class to what is called like them and lacks it.
void FieldTree::DressLists()
{
    for (auto const& each : std::vector(lists))
    {
        auto const* wanted = each.type->element->ref->component();
        std::vector<SceneObject*> named;
        if (wanted && each.owner)
            each.owner->Walk([&](SceneObject& object) {
                if (object.name == each.name && !IsMade(object))
                    named.push_back(&object);
                return true;
            });
        for (auto* object : named)
            Add(*object, *wanted);
    }
}

void FieldTree::Finish()
{
    isFinishing = true;
    DressLists();
    // Each may bring more of them.
    for (size_t i = 0; i < slots.size(); ++i)
        if (auto slot = slots[i]; slot.owner)
            Settle(slot);

    for (auto const& each : lists)
    {
        auto const& [name, type, list, owner] = each;
        if (!owner)
            continue;
        size_t size = 0;
        owner->Walk([&](SceneObject& object) {
            if (object.name != name)
                return true;
            type->list->resize(list, size + 1);
            size += Aim(*type->element, type->list->at(list, size), object);
            return true;
        });
        type->list->resize(list, size);
    }
}

}
