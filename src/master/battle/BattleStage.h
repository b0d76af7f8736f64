// Where battles are fought, what is asked of the player there, and what they yield.
#pragma once

#include "master/Enums.h"
#include "master/Table.h"

namespace ziz {

ENUM(FieldEffectType, Normal, Hive)
ENUM(CameraMode, Switchable, TopDown, ThirdPerson)

/// What wins a battle.
ENUM(BattleConditionType, AllEnemies, Survive)

/// What is asked of a won battle: no enemy left, no unit lost, no time run out, no more than `param1` seconds.
ENUM(BattleObjectiveType, AllEnemies = 1, Survive, Time, Time2)

ENUM(BattleAdvCondition,
     Start = 1,      // `param1` seconds after the start
     End,            // after a victory
     DefeatedTotal,  // `param1` enemies are defeated
     DefeatedEnemy,  // `param1` enemies of type `param2` are defeated
     Spawn,          // an enemy of type `param1` is there
     SpawnEnemy,     // spawner `param1` has sent an enemy, or lost `param2`
     FinalEnd)       // after the victory that ends the quest

}

namespace ziz::Master {

/// One battlefield with its enemies, drops and rewards. Positions are in world units, times in seconds.
struct BattleStageRecord
{
    int id = 0;
    QuestKind questKind{};
    std::string comment;
    std::string background;
    FieldEffectType fieldEffectType{};
    int bgmId = 0;
    int playerRewardExp = 0;
    int rewardExp = 0;
    int stageRewardNum = 0;
    int rewardId = 0;
    int dropTableId = 0;
    int actionDropId = 0;
    int rewardMoney = 0;
    int timeLimit = 0;  ///< 0: none
    int objectiveId1 = 0, objectiveId2 = 0, objectiveId3 = 0;
    int encountTableId = 0;
    int eventPointId1 = 0, eventPointAmount1Min = 0, eventPointAmount1Max = 0;
    int eventPointId2 = 0, eventPointAmount2Min = 0, eventPointAmount2Max = 0;
    float startPosX = 0, startPosY = 0, startPosZ = 0;
    float endPosX = 0, endPosY = 0, endPosZ = 0;
    BattleConditionType victryCondisionType{};
    CameraMode cameraMode{};

    glm::vec3 StartPosition() const { return {startPosX, startPosY, startPosZ}; }
    glm::vec3 EndPosition() const { return {endPosX, endPosY, endPosZ}; }

    FIELDS(BattleStageRecord, id, questKind, comment, background, fieldEffectType, bgmId, playerRewardExp, rewardExp,
           stageRewardNum, rewardId, dropTableId, actionDropId, rewardMoney, timeLimit, objectiveId1, objectiveId2,
           objectiveId3, encountTableId, eventPointId1, eventPointAmount1Min, eventPointAmount1Max, eventPointId2,
           eventPointAmount2Min, eventPointAmount2Max, startPosX, startPosY, startPosZ, endPosX, endPosY, endPosZ,
           victryCondisionType, cameraMode)
};

class BattleStageMaster : public Table<BattleStageMaster, int, BattleStageRecord>
{
public:
    static constexpr std::string_view FileName = "BattleStageData";

    static void Prepare(std::vector<Record>& stages);
};

/// One thing that a battle can yield.
struct BattleDropRecord
{
    int id = 0;
    int dropTableId = 0;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    int param1 = 0;  ///< lowest level of a weapon
    int param2 = 0;  ///< highest level of a weapon
    int weight = 0;

    FIELDS(BattleDropRecord, id, dropTableId, itemType, itemId, amount, param1, param2, weight)
};

class BattleDropMaster : public Table<BattleDropMaster, int, BattleDropRecord>
{
public:
    static constexpr std::string_view FileName = "BattleDropData";

    static Rows GetByDropTableId(int dropTableId) { return Where(&Record::dropTableId, dropTableId); }
};

struct BattleObjectiveRecord
{
    int id = 0;
    std::string title;
    BattleObjectiveType objectiveKind{};
    int param1 = 0;  ///< seconds for `Time2`
    int param2 = 0;

    FIELDS(BattleObjectiveRecord, id, title, objectiveKind, param1, param2)
};

class BattleObjectiveMaster : public Table<BattleObjectiveMaster, int, BattleObjectiveRecord>
{
public:
    static constexpr std::string_view FileName = "BattleObjectiveData";
};

/// A story that plays during the battles of one stage.
struct BattleAdvRecord
{
    int id = 0;
    int battleStageId = 0;
    int preAvdId = 0;  ///< the row that must have played before; 0: none
    BattleAdvCondition conditionType{};
    int param1 = 0;
    int param2 = 0;
    int storyId = 0;
    bool miniAdv = false;
    bool gameStop = false;

    FIELDS(BattleAdvRecord, id, battleStageId, preAvdId, conditionType, param1, param2, storyId, miniAdv, gameStop)
};

class BattleAdvMaster : public Table<BattleAdvMaster, int, BattleAdvRecord>
{
public:
    static constexpr std::string_view FileName = "BattleAdvData";

    static Rows GetByBattleStageId(int battleStageId) { return Where(&Record::battleStageId, battleStageId); }
};

/// What the player protects in a defence battle. It takes the place of the unit in the fourth slot.
struct DefenseBattleRecord
{
    int id = 0;
    int battleStageId = 0;
    AttributeType attribute{};  ///< asked of the fourth pilot; NONE: any
    int hp = 0;
    int positionX = 0, positionY = 0, positionZ = 0;
    std::string model;

    FIELDS(DefenseBattleRecord, id, battleStageId, attribute, hp, positionX, positionY, positionZ, model)
};

class DefenseBattleMaster : public Table<DefenseBattleMaster, int, DefenseBattleRecord>
{
public:
    static constexpr std::string_view FileName = "DefenseBattleData";

    static Record const* GetByBattleStageId(int battleStageId) { return First(&Record::battleStageId, battleStageId); }
};

}
