// The referee: whether the battle is on, who has won, and what was reached of the stage's objectives.
#pragma once

#include "data/quest/ResultStatus.h"
#include "master/Enums.h"

namespace ziz::Battle {

class BattleContext;
using data::rt::ResultStatus;

class BattleConditionManager
{
public:
    explicit BattleConditionManager(BattleContext& battle) : battle(battle) {}

    void Init();

    /// The scene is open; the opening is over.
    void GameEnter() { isGameEnter = true; }
    void GameStart() { isGameStart = true; }

    /// Once a frame: has the player won?
    void CheckUpdate();
    void NoticeTimeUp();
    /// Nobody is left to fight, or the gate has fallen.
    void NoticeWipeOut() { Decide(ResultStatus::Lose); }
    void GameRetire() { Decide(ResultStatus::Retreat); }

    void CountDefeat(EnemyType type);

    bool IsGameEnter() const { return isGameEnter; }
    bool IsGameStart() const { return isGameStart; }
    bool IsGameEnd() const { return result.has_value(); }
    bool IsFighting() const { return isGameStart && !IsGameEnd(); }
    bool IsRetire() const { return result == ResultStatus::Retreat; }
    ResultStatus Result() const { return result.value_or(ResultStatus::Retreat); }
    std::vector<std::pair<int, bool>> const& Objectives() const { return objectives; }

    int DefeatedEnemies() const;
    int DefeatedEnemies(EnemyType type) const;

private:
    /// The first decision stands.
    void Decide(ResultStatus status);
    void CheckObjective(int id, bool& isReached) const;

    BattleContext& battle;
    bool isGameEnter = false;
    bool isGameStart = false;
    std::optional<ResultStatus> result;
    std::vector<std::pair<int, bool>> objectives;
    std::vector<std::pair<EnemyType, int>> defeated;
};

}
