#include "battle/hud/PilotPanels.h"

#include "battle/hud/PilotPictures.h"
#include "data/quest/SquadRules.h"

namespace ziz::Battle {

CONTENT_COMPONENT(PilotPanels)

void PilotPanels::OnShow()
{
    pilots->Show(Pilots(battle->setup), [this](PilotPanel& panel, UnitStats const* unit) { panel.Show(*battle, *unit); });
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
        auto const& stats = panel->Stats();
        bool const isLifted = isOn && stats.attribute == leader->attribute && stats.level < leader->level && !stats.isLent;
        panel->SetLeaderLevelSyncFrame(isLifted || (isOn && stats.unitNumber == 1), stats.attribute);
    }
}

void PilotPanels::Update()
{
    bool const isAnyones = battle->units->IsAnyoneSelectRegion();
    for (auto const& panel : pilots->Rows())
        if (auto const* unit = battle->units->Find(panel->Stats().unitNumber))
            panel->Update(*unit, isAnyones);
}

void PilotPanels::Finish()
{
    for (auto const& panel : pilots->Rows())
        panel->ShowChoice(false, false);
}

PilotPanel* PilotPanels::PanelOf(int unit) const
{
    auto const& panels = pilots->Rows();
    auto const found = std::ranges::find(panels, unit, [](auto const& panel) { return panel->Stats().unitNumber; });
    return found == panels.end() ? nullptr : found->Get();
}

void PilotPanels::MarkSkillButton(int unit, ButtonMark mark)
{
    if (auto* panel = PanelOf(unit))
        panel->SetTutorialPilotSkillButton(mark);
}

void PilotPanels::MarkAttributes(bool isMarked)
{
    for (auto const& panel : pilots->Rows())
        panel->MarkAttribute(isMarked);
}

/// Where the finger is lifted decides, not the ground below: from behind, that appears elsewhere.
bool PilotPanels::IsCancelSkillReleasePos(int unit, glm::vec2 pixel)
{
    auto const* panel = PanelOf(unit);
    return panel && panel->Object().transform.rect->Contains(pixel);
}

}
