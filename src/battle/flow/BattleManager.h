// Runs a battle from its loading to its report.
#pragma once

#include "battle/BattleContext.h"

namespace ziz::Battle {

ENUM(BattleStateType, Initializing, Ready, Main, Result)

class BattleManager
{
public:
    /// The battle must outlive it.
    explicit BattleManager(BattleContext& battle) : battle(battle) {}

    /// Loads the stage and sets up both sides. False if that failed: the player has been told.
    static Task<bool> Prepare(BattleContext& battle);

    /// The scene has appeared.
    void OnTransition();
    /// The player may see the battle begin.
    void GameEnter();

    /// Once a frame, with the game time that has passed.
    void Update(float seconds);

    BattleStateType State() const { return state; }
    /// Reported, or left without a report.
    bool IsEnded() const { return isEnded; }

private:
    enum class ReadyStep { SetMoving, Moving, StartBar, Scenario, Tutorial, Finish };

    void UpdateReady();
    void UpdateMain();
    void UpdateResult();
    void PlayResult();
    /// The first unit, in the squad's order, that still fights.
    PlayerUnit* FirstLiving() const;

    BattleContext& battle;
    BattleStateType state = BattleStateType::Initializing;
    std::shared_ptr<ReadyStep> ready = std::make_shared<ReadyStep>(ReadyStep::SetMoving);
    bool isEnded = false;
};

}
