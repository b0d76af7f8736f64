// The battle that the server has begun: where, by which squad, and what it will drop. BattleSetup makes it ready to be fought.
#pragma once

#include "data/user/ServerDate.h"
#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"

namespace data::rt {

struct ItemContainer;

class BattleData
{
public:
    int QuestId = 0;        ///< the quest's stage; 0 for one of the tutorial and one for practice
    int SortieGroupId = 0;  ///< the squad that fights, 1 or 2
    bool isFinalBattle = false;

    /// Null before the first battle.
    Master::BattleStageRecord const* stage = nullptr;
    Master::BattleDropMaster::Rows Drops;  ///< drawn by the server; the battle shows them in this order
    /// In percent: what the squares of a map have given to the squad, then how strong the group is that it has met. The log tells it.
    std::vector<int> strengths;

    /// `enemyId` is the group that the squad met on the map; 0 for none. False, and an empty battle, if there is no such stage.
    bool Set(int questId, int sortieGroupId, int stageId, int enemyId = 0);
    bool SetTutorial(int sortieGroupId, int stageId) { return SetOutsideQuests(QuestType::Tutorial, sortieGroupId, stageId); }
    bool SetMock(int sortieGroupId, int stageId) { return SetOutsideQuests(QuestType::Mock, sortieGroupId, stageId); }
    void Clear() { *this = BattleData(); }

    int StageId() const { return stage ? stage->id : 0; }
    FieldEffectType fieldEffectType() const { return stage ? stage->fieldEffectType : FieldEffectType::Normal; }
    /// What the stage itself names as its reward, in the table of the running kind of quest.
    std::vector<ItemContainer> rewardItems() const;
    int totalDropWeight() const;

private:
    bool SetOutsideQuests(QuestType type, int sortieGroupId, int stageId);
    void TellStrengths(int enemyId);
};

}
