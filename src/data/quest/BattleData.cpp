#include "data/quest/BattleData.h"

#include "data/local/UserIngameData.h"
#include "data/quest/SimulationMap.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "platform/Log.h"

namespace data::rt {

bool BattleData::Set(int questId, int sortieGroupId, int stageId, int enemyId)
{
    Clear();
    stage = Master::BattleStageMaster::GetById(stageId);
    if (!stage)
    {
        LogError("There is no battle {}.", stageId);
        return false;
    }
    QuestId = questId;
    SortieGroupId = sortieGroupId;
    isFinalBattle = RuntimeData::Instance()->simulationData.IsFinalBattle(enemyId);

    for (int id : LocalDataModel::Get<LocalData::UserIngameData>()->Fight().drops)
        if (auto const* drop = Master::BattleDropMaster::GetById(id))
            Drops.push_back(drop);
    return true;
}

bool BattleData::SetOutsideQuests(QuestType type, int sortieGroupId, int stageId)
{
    auto const running = LocalDataModel::Get<LocalData::UserIngameData>();
    running->FightWithoutQuest(type);
    running->Save();
    return Set(0, sortieGroupId, stageId);
}

}
