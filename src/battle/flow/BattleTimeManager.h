// The battle's clock, and the one place through which the battle changes the speed of the game.
#pragma once

#include "Common.h"
#include "platform/Enum.h"

namespace ziz::Battle {

class BattleContext;

/// Who holds the battle. It goes on when nobody does.
ENUM(PauseReason, Menu, Story, Avoidance, Tutorial)

class BattleTimeManager
{
public:
    explicit BattleTimeManager(BattleContext& battle) : battle(battle) {}

    void Init();
    /// Counts one frame, unless the clock stands still.
    void Update();

    /// Game time of this frame, in seconds.
    float Delta() const { return delta; }
    void SetDelta(float seconds) { delta = seconds; }

    void SetPause(PauseReason reason, bool isPaused);
    bool IsPause() const { return pauses != 0; }
    bool IsPausedFor(PauseReason reason) const { return (pauses >> unsigned(reason) & 1) != 0; }

    /// A pilot's skill holds everyone but its user.
    bool isSkillPause = false;

    /// While the region of a pilot's skill is chosen.
    void SetTimeSlow();
    bool IsSlow() const;
    void SetBattleTimeScale();
    void ResetTimeScale();
    void SetQuickPlay(bool isQuick);
    /// The player may change it at any moment.
    bool IsQuickPlay() const { return isQuickPlay; }

    bool UseTimeCount() const { return maxTime > 0; }
    float MaxTime() const { return maxTime; }
    float RemainTime() const { return remainTime; }
    /// Seconds counted; 0 without a time limit.
    float TotalTime() const { return totalTime; }
    /// Hundredths of a second since the start; 0 without a time limit.
    int64_t ClearTime() const;

    void StopLimitAlert();

private:
    void CountTime();
    void SetScale(float scale);

    BattleContext& battle;
    float delta = 0;
    bool isQuickPlay = false;
    float battleScale = 1;
    float scale = 1;
    uint32_t pauses = 0;
    float maxTime = 0;
    float remainTime = 0;
    float totalTime = 0;
    bool isAlert = false;
};

}
