#include "battle/hud/PilotPanels.h"

#include "platform/Frame.h"

namespace ziz::Battle {

CONTENT_COMPONENT(PilotPanels)

namespace {

/// All his skills are at their best.
bool LeadsLevels(UnitStats const& unit)
{
    constexpr int Best = 10;
    auto const pilot = unit.unit.character ? unit.unit.character->UserData() : nullptr;
    return !unit.isLent && pilot && pilot->characterSkillLv == Best && pilot->passiveSkillLv == Best && pilot->exPassiveSkillLv == Best;
}

}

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
    auto const* leader = battle->units->Find(1);
    if (!leader)
        return;
    auto const& own = leader->Stats();
    bool const isOn = LeadsLevels(own);
    for (auto const& panel : pilots->Rows())
    {
        auto const& stats = battle->units->Find(panel->UnitNumber())->Stats();
        bool const isLifted = stats.attribute == own.attribute && stats.level < own.level && !stats.isLent;
        panel->SetLeaderLevelSyncFrame(isOn && (&stats == &own || isLifted), own.attribute);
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
