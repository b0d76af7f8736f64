#include "battle/flow/BattleTutorialManager.h"

#include "battle/BattleContext.h"
#include "master/quest/Story.h"
#include "platform/Log.h"

namespace ziz::Battle {

namespace {

using enum TutorialState;

std::string_view StoryOf(TutorialState state)
{
    switch (state)
    {
    case BattleStart_01: return "T000_002_01_mini";
    case EnemyAppear_02: return "T000_002_02_mini";
    case Guide1_03: return "T000_002_03_mini";
    case Guide2_04: return "T000_002_04_mini";
    case FreeBattle1_05: return "T000_002_05_mini";
    case FreeBattle2_07: return "T000_002_06_mini";
    case FreeBattle3_09: return "T000_002_07_mini";
    case ChangePilot_10: return "T000_002_08_mini";
    case PilotSkill_11: return "T000_002_09_mini";
    case SelectSkillRange_12: return "T000_002_10_mini";
    default: return {};
    }
}

/// The lesson after a free fight.
TutorialState After(TutorialState fight)
{
    switch (fight)
    {
    case FreeBattle1_05: return Attribute_06;
    case FreeBattle2_07: return ZurSkillAndExWeapon_08;
    case FreeBattle3_09: return ChangePilot_10;
    default: return None;
    }
}

}

bool BattleTutorialManager::IsPlayingTutorial() const { return battle.setup.isIntroBattle && !isFinished; }

void BattleTutorialManager::PlayAdv(std::function<void()> finished) { Tell(battle, StoryOf(state), std::move(finished)).Forget(); }

Task<> BattleTutorialManager::Tell(BattleContext& battle, std::string_view label, std::function<void()> finished)
{
    auto const* story = label.empty() ? nullptr : Master::StoryMaster::First(&Master::StoryRecord::label, label);
    if (story)
        co_await BattleMiniAdventureManager::PlayTutorial(battle, story->id);
    else if (!label.empty())
        LogError("The tutorial's story {} is missing. The battle goes on without it.", label);
    if (finished && battle.IsAlive())
        finished();
}

/// Only the leader's ZUR skill is shown, once the time for it has come. Pilots have theirs ready when they may be touched.
std::optional<bool> BattleTutorialManager::IsSkillReady(PlayerUnit const& unit, bool isPilots) const
{
    if (!IsPlayingTutorial())
        return {};
    if (isPilots)
        return unit.IsPosession() && state == SelectSkillRange_12 ? std::nullopt : std::optional(unit.IsPosession() && state == PilotSkill_11);
    if (HasPassed(FreeBattle2_07))
        return {};
    return unit.UnitNumber() == LeaderUnitNumber && state == FreeBattle2_07 && step == Step::Story;
}

void BattleTutorialManager::Update()
{
    if (!IsPlayingTutorial() || !battle.conditions.IsFighting())
        return;
    movement.Update();
    pilots.Update();
    UpdateFreeFight();
}

void BattleTutorialManager::UpdateFreeFight()
{
    auto const& tuning = battle.tuning;
    switch (step)
    {
    case Step::Wait:
        if (After(state) == None)
            break;
        timeLeft = std::floor(state == FreeBattle1_05 ? tuning.freeBattleTime1 : state == FreeBattle2_07 ? tuning.freeBattleTime2 : tuning.freeBattleTime3);
        step = Step::Fight;
        break;
    case Step::Fight:
        if ((timeLeft -= battle.time.Delta()) <= 0)
            step = Step::Story;
        break;
    case Step::Story:
        if (state == FreeBattle2_07 && !isShowPopup && battle.units->FindActive(LeaderUnitNumber))
            break;
        step = Step::Told;
        PlayAdv([this] {
            if (state == FreeBattle2_07)
                battle.hud->StartSkillAnimation(LeaderUnitNumber);
            state = After(state);
            step = Step::Wait;
        });
        break;
    case Step::Told:
        break;
    }
}

}
