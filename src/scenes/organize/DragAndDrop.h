// Around the four places of a squad: the player carries a unit, or a ZUR with its weapon, from one to another.
#pragma once

#include "scenes/organize/UnitData.h"

namespace ziz {

ENUM(DragItem, Unit, Zur)

class DragAndDrop : public Widget, public DragHandler
{
public:
    /// Asked once for each drag.
    std::function<bool(int place, DragItem item)> mayCarry;
    Event<> onLift;
    Event<int, int, DragItem> onDrop;  ///< from one place to another

    std::span<Ref<UnitData> const> Places() const { return places; }

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    static constexpr int None = -1;

    void OnDisable() override { PutBack(); }
    int PlaceAt(glm::vec2 pixel) const;
    void Lift();
    void PutBack();

    std::vector<Ref<UnitData>> places;
    Ref<Image> carriedZur;          ///< follows the finger
    Ref<RectTransform> hole, focus; ///< where the unit came from, and where it would go
    int carried = None;
    int pointer = 0;
    DragItem item = DragItem::Unit;

    FIELDS(DragAndDrop, places, carriedZur, hole, focus)
};

}
