#include "battle/hud/GateMarker.h"

#include "ui/kit/Marks.h"

namespace ziz::Battle {

CONTENT_COMPONENT(GateMarker)

PlayerUnit* FindGate(UnitRoster const& units)
{
    auto const found = std::ranges::find_if(units.AllUnits(), [](auto const* unit) { return unit->IsGate(); });
    return found == units.AllUnits().end() ? nullptr : *found;
}

void GateMarker::OnShow()
{
    gate = FindGate(*battle->units);
    if (gate)
        defenseImg->SetSprite(Marks::Attribute(gate->Attribute()));
    defenseObj->SetActive(false);
}

void GateMarker::OnLateUpdate()
{
    if (!battle || !gate)
        return;
    defenseObj->SetActive(battle->conditions.IsGameStart());
    constexpr glm::vec3 Roof{0, 30, 0};      // below it, it would hide who attacks the gate
    constexpr float Room = 300;              // for itself, below the buttons
    defenseObj->transform.rect->SetAnchoredPosition(PointOf(gate->Position() + Roof, Room));
}

}
