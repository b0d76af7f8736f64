// A new player's first battle: an ordinary one, in which twelve lessons follow each other.
#pragma once

#include "battle/flow/MovementLesson.h"
#include "battle/flow/PilotLessons.h"
#include "platform/Enum.h"
#include "platform/Task.h"

namespace ziz::Battle {

class BattleContext;
class PlayerUnit;

ENUM(TutorialState, None, BattleStart_01, EnemyAppear_02, Guide1_03, Guide2_04, FreeBattle1_05, Attribute_06, FreeBattle2_07,
     ZurSkillAndExWeapon_08, FreeBattle3_09, ChangePilot_10, PilotSkill_11, SelectSkillRange_12)

class BattleTutorialManager
{
public:
    explicit BattleTutorialManager(BattleContext& battle) : battle(battle), movement(battle), pilots(battle) {}

    /// Most lessons end where they are taught: whoever teaches one sets the next.
    TutorialState state = TutorialState::None;

    bool IsPlayingTutorial() const;
    void NoticeFinishTutorial() { isFinished = true; }
    bool HasPassed(TutorialState lesson) const { return lesson < state; }
    bool IsGuideState() const { return state == TutorialState::Guide1_03 || state == TutorialState::Guide2_04; }

    /// What the lessons say of an active skill; none: it is as ready as it is.
    std::optional<bool> IsSkillReady(PlayerUnit const& unit, bool isPilots) const;
    /// Before he aims for the first time, the player is told how.
    bool IsAimHeld() const { return IsPlayingTutorial() && state != TutorialState::SelectSkillRange_12; }

    /// The story of the present lesson; `finished` comes after it, or at once if it has none.
    void PlayAdv(std::function<void()> finished);

    /// Once a frame: goes on with the present lesson.
    void Update();
    /// The player has seen that this unit's mecha skill is ready.
    void NoticeShowPopup(int unitNumber) { isShowPopup = isShowPopup || unitNumber == LeaderUnitNumber; }

    static constexpr int LeaderUnitNumber = 1;
    /// He is the one to change to, and to use a skill with.
    static constexpr int TutorialPilotId = 9999992;

private:
    enum class Step { Wait, Fight, Story, Told };

    void UpdateFreeFight();
    static Task<> Tell(BattleContext& battle, std::string_view label, std::function<void()> finished);

    BattleContext& battle;
    MovementLesson movement;
    PilotLessons pilots;
    Step step = Step::Wait;
    float timeLeft = 0;
    bool isShowPopup = false;
    bool isFinished = false;
};

}
