// The player's units at the lower edge of the screen.
#pragma once

#include "battle/hud/HudView.h"
#include "battle/hud/PilotPanel.h"
#include "ui/kit/RowList.h"

namespace ziz::Battle {

class PilotPanels : public HudView
{
public:
    void Update() override;
    void Finish() override;

    void MarkSkillButton(int unit, ButtonMark mark) override;
    void MarkAttributes(bool isMarked) override;
    bool IsCancelSkillReleasePos(int unit, glm::vec2 pixel) override;

private:
    void OnShow() override;
    void ShowLevelSync();
    /// Null if it has none, as a gate.
    PilotPanel* PanelOf(int unit) const;

    Ref<RowList<PilotPanel>> pilots;

    FIELDS(PilotPanels, pilots)
};

}
