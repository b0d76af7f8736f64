#include "data/quest/BattleData.h"

#include "data/local/UserIngameData.h"
#include "data/quest/SimulationMap.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "master/quest/MaterialQuest.h"
#include "master/quest/QuestStage.h"
#include "master/quest/TicketQuest.h"
#include "utility/Sequences.h"

namespace data::rt {

bool BattleData::Set(int questId, int sortieGroupId, int stageId, int enemyId, std::vector<std::pair<int, int>> buffDebuff)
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
    EnemyId = enemyId;
    BuffDebuffList = std::move(buffDebuff);
    isFinalBattle = RuntimeData::Instance()->simulationData.IsFinalBattle(enemyId);

    for (auto const* row : Master::BattleEnemyMaster::GetByEncountTableId(stage->encountTableId))
        if (auto const* enemy = Master::EnemyMaster::GetById(row->enemyId))
            Enemies.push_back({*row, *enemy});
    Spawners = Master::BattleSpawnerMaster::GetByEncountTableId(stage->encountTableId);
    for (auto const* story : Master::BattleAdvMaster::GetByBattleStageId(stageId))
        advConditions.push_back({*story});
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

std::vector<ItemContainer> BattleData::rewardItems() const
{
    if (!stage)
        return {};
    auto const rewards = [&]() -> std::vector<Master::StageRewardRecord const*> {
        switch (LocalDataModel::Get<LocalData::UserIngameData>()->Running().type)
        {
        case QuestType::Main: return Master::QuestStageRewardMaster::GetByStageRewardId(stage->rewardId);
        case QuestType::Ticket: return Master::TicketQuestStageRewardMaster::GetByStageRewardId(stage->rewardId);
        case QuestType::Material: return Master::MaterialQuestStageRewardMaster::GetByStageRewardId(stage->rewardId);
        case QuestType::Event: return Master::EventQuestStageRewardMaster::GetByStageRewardId(stage->rewardId);
        default: return {};
        }
    }();
    std::vector<ItemContainer> items;
    for (auto const* reward : rewards)
        items.emplace_back(reward->itemType, reward->itemId, reward->amount);
    return items;
}

bool BattleData::isEnable(BattleAdv const& story) const
{
    auto const* before = FirstWith(advConditions, story.master.preAvdId, [](auto const& each) { return each.master.id; });
    return story.master.preAvdId == 0 || !before || before->isPlayed;
}

}
