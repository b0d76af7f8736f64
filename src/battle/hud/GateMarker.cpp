#include "battle/hud/GateMarker.h"

#include "battle/hud/OverHead.h"
#include "ui/kit/Marks.h"

namespace ziz::Battle {

CONTENT_COMPONENT(GateMarker)

void GateMarker::OnShow()
{
    auto const& units = battle->units->AllUnits();
    auto const found = std::ranges::find_if(units, [](auto const* unit) { return unit->IsGate(); });
    gate = found == units.end() ? nullptr : *found;
    if (gate)
        defenseImg->SetSprite(Marks::Attribute(gate->Attribute()));
    defenseObj->SetActive(false);
}

void GateMarker::OnLateUpdate()
{
    if (!battle || !gate)
        return;
    defenseObj->SetActive(battle->conditions.IsFighting());
    defenseObj->transform.rect->SetAnchoredPosition(PointOf(OverHead(*gate)));
}

}
