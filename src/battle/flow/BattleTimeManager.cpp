#include "battle/flow/BattleTimeManager.h"

#include "battle/BattleContext.h"
#include "platform/Clock.h"

namespace ziz::Battle {

void BattleTimeManager::Init()
{
    SetQuickPlay(battle.setup.isQuickPlay);
    maxTime = remainTime = float(std::max(battle.setup.stage.timeLimit, 0));
}

void BattleTimeManager::Update()
{
    if (UseTimeCount() && !battle.hitStops.IsGameStopped() && !isSkillPause && !IsPause() && !battle.setup.IsMockBattle())
        CountTime();
}

void BattleTimeManager::CountTime()
{
    totalTime += delta;
    remainTime = std::max(remainTime - delta, 0.0f);

    if (!isAlert && remainTime <= battle.tuning.callTimeLimit)
    {
        isAlert = true;
        battle.host->PlaySound(BattleSound::LimitAlert);
    }
    if (remainTime <= 0)
        battle.conditions.NoticeTimeUp();
}

void BattleTimeManager::StopLimitAlert()
{
    if (std::exchange(isAlert, false))
        battle.host->StopSound(BattleSound::LimitAlert);
}

int64_t BattleTimeManager::ClearTime() const
{
    return UseTimeCount() ? int64_t(maxTime) * 100 - int64_t(remainTime * 100) : 0;
}

void BattleTimeManager::SetPause(PauseReason reason, bool isPaused)
{
    uint32_t const bit = 1u << unsigned(reason);
    pauses = isPaused ? pauses | bit : pauses & ~bit;
    SetScale(scale);
}

void BattleTimeManager::SetScale(float wanted)
{
    scale = wanted;
    GetClock().timeScale = IsPause() ? 0 : scale;
}

void BattleTimeManager::SetTimeSlow() { SetScale(battle.tuning.focusActionTimeScale); }
bool BattleTimeManager::IsSlow() const { return scale < battleScale; }
void BattleTimeManager::SetBattleTimeScale() { SetScale(battleScale); }

void BattleTimeManager::ResetTimeScale()
{
    pauses = 0;
    SetScale(1);
}

void BattleTimeManager::SetQuickPlay(bool isQuick)
{
    bool const wasSlow = IsSlow();
    isQuickPlay = isQuick;
    battleScale = isQuick ? battle.tuning.quickTimeScale : 1;
    if (!wasSlow)
        SetScale(battleScale);
}

}
