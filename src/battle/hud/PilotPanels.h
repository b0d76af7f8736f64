// The player's units at the lower edge of the screen.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/kit/RowList.h"

namespace ziz::Battle {

/// One of the player's units. A touch lets him lead it.
class UnitPanel : public Component
{
public:
    void Show(PlayerUnit const& unit);
    void SetHp(float share);
    void SetLed(bool isLed) { leading->SetActive(isLed); }

    Ref<Button> button;
    int unitNumber = 0;

private:
    Ref<SceneObject> portrait, hpGauge, leading;
    Ref<Text> pilotName;

    FIELDS(UnitPanel, button, portrait, hpGauge, leading, pilotName)
};

class PilotPanels : public HudView
{
public:
    void SetHPGauge(int unit, float share) override;
    void SetPlayerAnim(int unit, bool isLed) override;

private:
    void OnShow() override;
    /// Null if it has none.
    UnitPanel* PanelOf(int unit) const;

    Ref<RowList<UnitPanel>> pilots;

    FIELDS(PilotPanels, pilots)
};

}
