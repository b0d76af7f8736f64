// Another unit takes the controls: its pilot says so, and an arrow points at it.
#pragma once

#include "app/sound/Sound.h"
#include "battle/hud/HudView.h"
#include "platform/content/Animator.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

class PilotChange : public HudView
{
public:
    void PlayChangeCutIn(int unit) override;
    bool IsPlayChangeCutIn() const override { return isPlaying; }
    void Finish() override { StopVoice(); }

private:
    void OnShow() override;
    void OnLateUpdate() override;
    Task<> Play();
    void Speak(int characterId);
    void StopVoice();

    Ref<SceneObject> cutIn, arrow;
    Ref<Animator> cutInAnimator;
    Ref<Image> band, pilot;
    Ref<Text> pilotName;

    PlayerUnit const* led = nullptr;
    double arrowUntil = 0;           ///< it stays while the battle stands still
    Sound::Element voice;
    bool isPlaying = false;

    FIELDS(PilotChange, cutIn, arrow, cutInAnimator, band, pilot, pilotName)
};

}
