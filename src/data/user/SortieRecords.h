// A running map quest: the map, the enemies on it, and the player's squads. Lives in memory; no server sees it.
#pragma once

#include "data/user/Record.h"

namespace data::user {

struct UserSimulationMap
{
    /// A square with an item or a gimmick.
    struct Mass
    {
        int id = 0;
        bool itemAcquired = false;
        int itemAcquiredPlayerUnitNum = 0;  ///< the squad that took the item
        int itemSustainedTurn = 0;
        bool stageGimmickActivated = false;
    };

    UserSimulationMap()
    {
        for (int id = 0; auto& mass : masses)
            mass.id = ++id;
    }

    int64_t id = 0;
    int simulationId = 0;
    bool suspension = false;
    int questStageId = 0;
    int elapsedTurn = 0;
    int battleCount = 0;
    std::array<Mass, 17> masses;
};

struct UserSimulationEnemyGroup
{
    int64_t id = 0;
    int simulationId = 0;
    int simulationEnemyId = 0;
    int unitId = 0;
    std::array<bool, 6> enemyEncountered{};
};

struct UserSimulationEnemyGroupInfo
{
    int64_t id = 0;
    int simulationId = 0;
    int unitNum = 0;
    int unitId = 0;
    int currentMassId = 0, oldMassId = 0, targetMassId = 0;
    bool existence = false;
    bool alreadyActing = false;
    int hp = 0, attack = 0, defence = 0, specialDefence = 0;
    int hit = 0, avoid = 0, resist = 0, abnormalConditionResistance = 0;
    int speed = 0, criticalRate = 0, criticalDamage = 0;
};

/// One unit. `organizeNum` counts the squads of the sortie, not those of the player.
struct UserSortiePlayerGroup
{
    int64_t id = 0;
    int64_t userId = 0;  ///< whose pilot it is
    int organizeNum = 0;
    int unitId = 0;
    int64_t userCharacterId = 0, userSupportId = 0, userZurId = 0;
    int userUnitCurrentHp = 0, userUnitMaxHp = 0;
    bool unableFight = false;
};

struct UserSortiePlayerGroupInfo
{
    int organizeNum = 0;
    int currentMassId = 0, oldMassId = 0;
    bool alreadyActing = false;
};

}
