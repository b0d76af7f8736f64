// The map of the running quest: its squares, the enemy's groups and the stories. It lives in memory, so that a quest taken
// up after a restart begins its map anew.
#pragma once

#include "data/runtime/ItemContainer.h"
#include "data/user/SortieRecords.h"
#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"
#include "master/battle/Enemy.h"
#include "master/map/SimulationMap.h"
#include "master/map/SimulationMass.h"
#include "master/quest/QuestStage.h"

namespace data::rt {

struct SimulationLine
{
    glm::vec3 position{0};
    float angle = 0;  ///< degrees
    float length = 0;
};

/// A square. Only the first 17 of a map remember what happened on them.
struct SimulationMass
{
    Master::SimulationMassRecord const& master;
    UserSimulationMap::Mass* state;  ///< null for those that don't

    /// To its neighbours, none to three.
    std::vector<SimulationLine> lines() const;

    bool itemAcquired() const { return state && state->itemAcquired; }
    bool stageGimmickActivated() const { return state && state->stageGimmickActivated; }
    /// A squad takes the item that lies here.
    void AcquireItem(int groupNum);
    void ActivateGimmick();
};

struct SimulationEnemyInfo
{
    Master::EnemyRecord const& master;
    int appearanceRate = 0;  ///< weight among the group's enemies
};

/// A group of enemies on the map, and the battle that meeting it starts.
class SimulationEnemyGroupInfo
{
public:
    SimulationEnemyGroupInfo(Master::SimulationEnemyGroupInfoRecord const& placed, Master::SimulationEnemyGroupRecord const& group);

    Master::SimulationEnemyGroupInfoRecord const& placed;
    Master::SimulationEnemyGroupRecord const& group;
    UserSimulationEnemyGroupInfo state;         ///< where it stands, and its strength in percent
    std::vector<SimulationEnemyInfo> enemies;   ///< each kind once
    int averageLevel = 0;

    int unitNum() const { return placed.unitNum; }  ///< its number on the map
    bool isBoss() const { return group.enemyType == SimulationEnemyType::Boss; }
    /// Whether the player has met this one of `enemies`. Only the first six can be remembered.
    bool encountered(size_t enemy) const { return enemy < met.enemyEncountered.size() && met.enemyEncountered[enemy]; }
    void SetEncountered(size_t enemy, bool isMet);
    std::vector<ItemContainer> DropItems() const;

private:
    UserSimulationEnemyGroup met;
};

struct SimulationAdv
{
    Master::SimulationAdvRecord const& master;
    bool isPlayed = false;
};

class SimulationMap
{
public:
    explicit SimulationMap(Master::SimulationMapRecord const& master);
    SimulationMap(SimulationMap const&) = delete;

    Master::SimulationMapRecord const& master;
    UserSimulationMap state;  ///< turns, battles, whether it was set up
    std::vector<SimulationMass> Masses;
    std::vector<std::shared_ptr<SimulationEnemyGroupInfo>> EnemyGroupInfo;
    std::vector<SimulationAdv> Adv;
    bool firstTimeClear = false;  ///< the stage had been cleared before the map was opened
    bool isEnemyTurn = false;

    /// Those of the running stage. Null if it has none.
    Master::QuestVictoryConditionRecord const* victoryCondition = nullptr;
    Master::QuestLoseConditionRecord const* loseCondition = nullptr;
    std::array<Master::QuestAchivementRecord const*, 3> achievements{};

    /// Null outside the map.
    SimulationMass* getMass(int massId);
    std::shared_ptr<SimulationEnemyGroupInfo> getEnemyGroupInfoByNumber(int unitNum) const;
    int getActiveEnemyCount() const;
    /// A beaten group leaves the map.
    void RemoveEnemy(int unitNum);

    /// The stories that play now, in their order. `param1` is a square or a group, for the conditions that ask for one.
    std::vector<SimulationAdv*> StoriesFor(SimulationAdvCondition condition, int param1 = 0);
    /// Whether the one that goes before it, if there is one, has played.
    bool isEnable(SimulationAdv const& story) const;
};

class SimulationData
{
public:
    /// The map of the running quest, which is made if need be. Null if there is no such map.
    std::shared_ptr<SimulationMap> GetSimulationMap(int simulationId);
    std::shared_ptr<SimulationMap> map;  ///< the current one; null before the first

    /// Whether a victory over this group, 0 for none, ends the quest.
    bool IsFinalBattle(int enemyNumber) const;

    /// The quest is over: its map begins anew next time.
    void PartClear();
};

}
