// How the battle stands, in numbers: the time that is left, how many enemies are, what was won.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

/// A number whose fraction, or unit, stands smaller behind it.
struct SplitNumber
{
    std::string whole, rest;

    bool operator==(SplitNumber const&) const = default;

    /// Hundredths of seconds, never more than are left: "161", ".25".
    static SplitNumber OfTime(float seconds);
    /// "12", ".3K"
    static SplitNumber OfDamage(float damage);
};

class Counters : public HudView
{
public:
    void Update() override;

    /// Percent with one decimal, which is cut off.
    static std::string ProgressText(int died, int planned);

private:
    void OnShow() override;
    void ShowNumber();
    void ShowProgress();
    void ShowDrops();

    Ref<SceneObject> time, timer, dps, progress, drops, score;
    Ref<Text> timeCountDownFrame, timeRest, progressText, scoreCounter, dropItemText;
    Ref<Image> missionProgressBar, dropRarity;
    std::optional<size_t> shownDrops;

    FIELDS(Counters, time, timer, dps, progress, drops, score, timeCountDownFrame, timeRest, progressText, scoreCounter, dropItemText, missionProgressBar,
           dropRarity)
};

}
