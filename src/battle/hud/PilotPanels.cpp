#include "battle/hud/PilotPanels.h"

#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"

namespace ziz::Battle {

CONTENT_COMPONENT(PilotPanels)

void UnitPanel::Show(PlayerUnit const& unit)
{
    unitNumber = unit.UnitNumber();
    SetHp(float(unit.CurrentHp()) / float(std::max(unit.MaxHp(), 1)));
    SetLed(unit.IsPosession());
    auto const& pilot = unit.Stats().unit.character;
    if (!pilot || !pilot->isValid())
        return;
    pilotName->SetText(pilot->MasterData()->Name());
    ExternalResources::Show(portrait->FindDeep("icon")->Get<Image>(), PicturePaths::Pilot(*pilot->MasterData(), PilotPicture::IconM)).Forget();
}

void UnitPanel::SetHp(float share) { hpGauge->Find("fill")->Get<Image>()->SetFillAmount(share); }

void PilotPanels::OnShow()
{
    pilots->onNewRow = [this](UnitPanel& panel) {
        panel.button->onClick.Subscribe(*this, [this, &panel] { battle->units->ChangePlayCharacter(panel.unitNumber); });
    };
    pilots->Show(battle->units->AllUnits(), [](UnitPanel& panel, PlayerUnit* unit) { panel.Show(*unit); });
}

UnitPanel* PilotPanels::PanelOf(int unit) const
{
    auto const& panels = pilots->Rows();
    auto const found = std::ranges::find(panels, unit, [](auto const& panel) { return panel->unitNumber; });
    return found == panels.end() ? nullptr : found->Get();
}

void PilotPanels::SetHPGauge(int unit, float share)
{
    if (auto* panel = PanelOf(unit))
        panel->SetHp(share);
}

void PilotPanels::SetPlayerAnim(int unit, bool isLed)
{
    if (auto* panel = PanelOf(unit))
        panel->SetLed(isLed);
}

}
