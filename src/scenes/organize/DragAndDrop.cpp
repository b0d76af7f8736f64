#include "scenes/organize/DragAndDrop.h"

#include "app/sound/Sound.h"

namespace ziz {

CONTENT_COMPONENT(DragAndDrop)

namespace {

constexpr int LiftSound = 6704, DropSound = 6705;
constexpr float LeftBehind = 0.3f;

void MoveTo(RectTransform& mark, UnitData const& place)
{
    auto const& rect = *place.Object().transform.rect;
    mark.SetAnchors(rect.AnchorMin());
    mark.SetPivot(rect.Pivot());
    mark.SetAnchoredPosition(rect.AnchoredPosition());
}

}

int DragAndDrop::PlaceAt(glm::vec2 pixel) const
{
    auto const found = std::ranges::find_if(places, [&](auto const& place) { return place->Object().transform.rect->Contains(pixel); });
    return found == places.end() ? None : int(found - places.begin());
}

void DragAndDrop::OnBeginDrag(PointerEvent& event)
{
    int const place = PlaceAt(event.pressPosition);
    if (carried != None || place == None)
        return;
    item = places[size_t(place)]->IsOnZur(event.pressPosition) ? DragItem::Zur : DragItem::Unit;
    if (mayCarry && !mayCarry(place, item))
        return;
    carried = place;
    pointer = event.pointer;
    onLift.Send();
    Lift();
}

void DragAndDrop::Lift()
{
    auto& unit = *places[size_t(carried)];
    Sound::Se(LiftSound);
    if (item == DragItem::Zur)
    {
        carriedZur->SetSprite(unit.ZurIcon().GetSprite());
        carriedZur->SetActive(true);
        unit.ZurIcon().SetAlpha(LeftBehind);
        return;
    }
    MoveTo(*hole, unit);
    hole->SetActive(true);
    hole->Object().SetSiblingIndex(0);
    unit.Object().SetSiblingIndex(Object().GetChildren().size() - 1);
}

void DragAndDrop::OnDrag(PointerEvent& event)
{
    if (carried == None || event.pointer != pointer)
        return;
    auto const way = rect.ToLocal(event.position) - rect.ToLocal(event.pressPosition);
    if (item == DragItem::Zur)
        carriedZur->rect.SetAnchoredPosition(rect.ToLocal(event.position));
    else
        places[size_t(carried)]->Object().transform.rect->shift = way;
    int const target = PlaceAt(event.position);
    bool const isTarget = target != None && target != carried;
    focus->SetActive(isTarget);
    if (isTarget)
        MoveTo(*focus, *places[size_t(target)]);
}

void DragAndDrop::OnEndDrag(PointerEvent& event)
{
    if (carried == None || event.pointer != pointer)
        return;
    int const from = carried, to = PlaceAt(event.position);
    Sound::Se(DropSound);
    PutBack();
    if (to != None && to != from)
        onDrop.Send(from, to, item);
}

void DragAndDrop::PutBack()
{
    if (carried == None)
        return;
    auto& unit = *places[size_t(std::exchange(carried, None))];
    unit.Object().transform.rect->shift = {};
    unit.ZurIcon().SetAlpha(1);
    for (auto* mark : {&carriedZur->Object(), &hole->Object(), &focus->Object()})
        mark->SetActive(false);
}

}
