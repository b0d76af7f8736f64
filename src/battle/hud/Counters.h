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
    void ShowTime(std::optional<float> seconds) override;
    void ShowDps(float damage) override;
    void SetTotalSpawnCount(int count) override;
    void SetTotalDieCount(int count) override;
    void SetScore(int score) override;
    void UpdateItemNumber(int count, Rarity rarity) override;

    /// Percent with one decimal, which is cut off.
    static std::string ProgressText(int died, int planned);

private:
    void OnShow() override;
    void Show(SplitNumber const& number);
    void ShowProgress();

    Ref<SceneObject> time, timer, dps, progress, drops, score;
    Ref<Text> timeCountDownFrame, timeRest, progressText, scoreCounter, dropItemText;
    Ref<Image> missionProgressBar, dropRarity;
    int planned = 0, died = 0;
    Rarity bestDrop = Rarity::N;

    FIELDS(Counters, time, timer, dps, progress, drops, score, timeCountDownFrame, timeRest, progressText, scoreCounter, dropItemText, missionProgressBar,
           dropRarity)
};

}
