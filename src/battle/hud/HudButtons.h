// The buttons at the upper right: automatic play, camera, speed and pause.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Button.h"

namespace ziz::Battle {

class HudButtons : public HudView
{
public:
    void Finish() override;

private:
    void OnShow() override;

    void PressAutoMove();
    /// It is remembered while units don't move by themselves.
    void PressAutoSkill();
    void PressQuick();
    void PressCamera();
    void ShowAuto();
    void ShowCamera(bool isFromBehind);

    bool CanPause() const;
    Task<> Pause();
    Task<> Retreat();

    Ref<Button> pause, quick, camera, autoMove, autoSkill;
    bool isSkillChosen = false;
    bool isPaused = false;

    FIELDS(HudButtons, pause, quick, camera, autoMove, autoSkill)
};

}
