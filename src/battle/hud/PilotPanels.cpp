#include "battle/hud/PilotPanels.h"

#include "data/quest/SquadRules.h"
#include "platform/Frame.h"

namespace ziz::Battle {

CONTENT_COMPONENT(PilotPanels)

void PilotPanels::OnShow()
{
    auto units = battle->units->AllUnits();
    std::erase_if(units, [](auto const* unit) { return unit->IsGate(); });
    pilots->Show(units, [this](PilotPanel& panel, PlayerUnit* unit) { panel.Show(*battle, *unit); });
    ShowLevelSync();
}

/// A leader with the best skills lifts comrades of his attribute, if they are below him.
void PilotPanels::ShowLevelSync()
{
    auto const& squad = battle->setup.squad;
    auto const leader = std::ranges::find(squad, 1, &UnitStats::unitNumber);
    bool const isOn = leader != squad.end() && data::rt::LeadsLevels(leader->unit);
    for (auto const& panel : pilots->Rows())
    {
        auto const& stats = battle->units->Find(panel->UnitNumber())->Stats();
        bool const isLifted = isOn && stats.attribute == leader->attribute && stats.level < leader->level && !stats.isLent;
        panel->SetLeaderLevelSyncFrame(isLifted || (isOn && stats.unitNumber == 1), stats.attribute);
    }
}

void PilotPanels::Update()
{
    bool const isAnyones = battle->units->IsAnyoneSelectRegion();
    for (auto const& panel : pilots->Rows())
    {
        auto const* unit = battle->units->FindActive(panel->UnitNumber());
        panel->ShowChoice(isAnyones, unit && unit->IsSkillRegionSelect());
    }
}

PilotPanel* PilotPanels::PanelOf(int unit) const
{
    auto const& panels = pilots->Rows();
    auto const found = std::ranges::find(panels, unit, [](auto const& panel) { return panel->UnitNumber(); });
    return found == panels.end() ? nullptr : found->Get();
}

/// Where the finger is lifted decides, not the ground below: from behind, that appears elsewhere.
bool PilotPanels::IsCancelSkillReleasePos(int unit, glm::vec3)
{
    auto const* panel = PanelOf(unit);
    return panel && std::ranges::any_of(GetFrame().input, [&](InputEvent const& event) {
        return event.pointer == 0 && event.kind == InputKind::PointerUp && panel->Object().transform.rect->Contains(event.position);
    });
}

}
