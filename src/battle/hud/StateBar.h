// The large words across the screen: how the battle begins, and how it ended.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

class StateBar : public HudView
{
public:
    /// Ends when the bar has left, and after a fight when its end has been seen. All in real time.
    Task<> Play(BattleStateBarType type);
    bool IsPlaying() const { return isPlaying; }

private:
    void OnShow() override { band->SetActive(false); }
    std::string Reason(BattleStateBarType type) const;
    Task<> ShowBand();

    Ref<SceneObject> band;
    Ref<Text> small, large;
    std::vector<Ref<Image>> lines;
    bool isPlaying = false;

    FIELDS(StateBar, band, small, large, lines)
};

}
