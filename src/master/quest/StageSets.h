// What stages of every kind name by a set's id: enemies, drops, rewards, and conditions on the squads.
// Each kind of quest has tables of its own with the same rows.
#pragma once

#include "master/Enums.h"
#include "master/Table.h"

namespace ziz {

/// When a reward is given.
ENUM(SlotType, None, Clear, Star3, Fixed, Lottery, EventPoint)

ENUM(OrganizeConditionType,
     None, CharacterCategory, CharacterNationarity, CharacterExceedLimitStage, CharacterRarity, CharacterLevel, NoSuport,
     ZurWeaponKind, ZurNationality, ZurGeneration, NoLending, ZurRarity)

}

namespace ziz::Master {

struct StageEnemyRecord
{
    int id = 0;
    int stageEnemyId = 0;
    int enemyId = 0;
    bool isUnknown = false;  ///< lists don't tell which enemy it is

    FIELDS(StageEnemyRecord, id, stageEnemyId, enemyId, isUnknown)
};

struct StageDropRecord
{
    int id = 0;
    int stageDropId = 0;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    int param1 = 0;  ///< lowest level of a weapon
    int param2 = 0;  ///< highest level of a weapon

    FIELDS(StageDropRecord, id, stageDropId, itemType, itemId, amount, param1, param2)
};

struct StageRewardRecord
{
    int id = 0;
    int stageRewardId = 0;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    SlotType slotType{};
    int weight = 0;  ///< among the `Lottery` rewards of the set
    int param1 = 0;
    int param2 = 0;

    FIELDS(StageRewardRecord, id, stageRewardId, itemType, itemId, amount, slotType, weight, param1, param2)
};

/// One condition on the squads that may sortie.
struct OrganizeConditionRecord
{
    int id = 0;
    int conditionId = 0;
    std::string title;
    OrganizeConditionType condition{};
    std::vector<int> _conditionValue1;
    int conditionValue2 = 0;  ///< how many slots must match; 4: all, 0: none may
    int conditionValue3 = 0;  ///< a slot matches with 1: at most the first value, 2: at least, else just that
    int conditionValue4 = 0;  ///< 1: at most `conditionValue2` slots, 2: at least, else it asks nothing; not for 0 and 4 slots
    std::string icon;

    int ConditionValue1() const { return _conditionValue1.empty() ? 0 : _conditionValue1.front(); }

    FIELDS(OrganizeConditionRecord, id, conditionId, title, condition, _conditionValue1, conditionValue2,
           conditionValue3, conditionValue4, icon)
};

template <class Derived>
class StageEnemyTable : public Table<Derived, int, StageEnemyRecord>
{
public:
    static auto GetByStageEnemyId(int id) { return StageEnemyTable::Where(&StageEnemyRecord::stageEnemyId, id); }
};

template <class Derived>
class StageDropTable : public Table<Derived, int, StageDropRecord>
{
public:
    static auto GetByStageDropId(int id) { return StageDropTable::Where(&StageDropRecord::stageDropId, id); }
};

template <class Derived>
class StageRewardTable : public Table<Derived, int, StageRewardRecord>
{
public:
    static auto GetByStageRewardId(int id) { return StageRewardTable::Where(&StageRewardRecord::stageRewardId, id); }
};

template <class Derived>
class OrganizeConditionTable : public Table<Derived, int, OrganizeConditionRecord>
{
public:
    static auto GetByConditionId(int id) { return OrganizeConditionTable::Where(&OrganizeConditionRecord::conditionId, id); }
};

}
