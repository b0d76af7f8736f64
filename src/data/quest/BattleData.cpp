#include "data/quest/BattleData.h"

#include "data/local/UserIngameData.h"
#include "data/quest/SimulationMap.h"
#include "data/quest/SortieData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "master/quest/MaterialQuest.h"
#include "master/quest/TicketQuest.h"
#include "platform/Log.h"

#include <numeric>

namespace data::rt {

namespace {

std::vector<int> StrengthsOf(SortiePlayerGroup const& squad, UserSimulationEnemyGroupInfo const& enemies)
{
    using Square = Master::SimulationMassRecord;
    using Group = UserSimulationEnemyGroupInfo;
    static constexpr int Square::*ofSquad[] = {
        &Square::playerUnitCharacter_Fighting, &Square::playerUnitCharacter_Shooting, &Square::playerUnitCharacter_Hit,
        &Square::playerUnitCharacter_Avoidance, &Square::playerUnitCharacter_Hp, &Square::playerUnitZur_Hp, &Square::playerUnitZur_Reload,
        &Square::playerUnitWeapon_Firepower, &Square::playerUnitWeapon_Attack, &Square::playerUnitWeapon_AttackRate,
        &Square::playerUnitWeapon_Reload, &Square::playerUnitWeapon_Capacity, &Square::playerUnitWeapon_AttackRange,
        &Square::playerCharacterSkill_Fighting, &Square::playerCharacterPassivSkill_Fighting, &Square::playerCharacterExPassivSkill_Fighting,
        &Square::playerZurSkill_Fighting, &Square::playerZurPassivSkill_Fighting, &Square::playerZurPassivSkill2_Fighting,
        &Square::playerUnit_Speed, &Square::playerUnit_Critical, &Square::playerUnit_criticalDamage};
    static constexpr int Group::*ofEnemies[] = {
        &Group::hp, &Group::attack, &Group::defence, &Group::specialDefence, &Group::hit, &Group::avoid, &Group::resist,
        &Group::abnormalConditionResistance, &Group::speed, &Group::criticalRate, &Group::criticalDamage};
    std::vector<int> strengths;
    for (auto const kind : ofSquad)
        strengths.push_back(squad.Bonus(kind));
    for (auto const kind : ofEnemies)
        strengths.push_back(enemies.*kind);
    return strengths;
}

}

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
    TellStrengths(enemyId);
    return true;
}

void BattleData::TellStrengths(int enemyId)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const squad = runtime.sortieData.getGroup(SortieGroupId);
    auto const& map = runtime.simulationData.map;
    auto const enemies = map ? map->getEnemyGroupInfoByNumber(enemyId) : nullptr;
    if (!squad || !enemies)
        return;
    strengths = StrengthsOf(*squad, enemies->state);
    Log("m_stageId: {}, PlayerUnitGroupNum.GroupNum: {}, battleStageId: {}, EnemyGroupNum.unitNum: {}, battleCount: {}, buffDebuffList: {}",
        QuestId, SortieGroupId, StageId(), enemyId, map->state.battleCount, fmt::join(strengths, " "));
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
    auto const rewards = [this]() -> std::vector<Master::StageRewardRecord const*> {
        int const id = stage ? stage->rewardId : 0;
        switch (LocalDataModel::Get<LocalData::UserIngameData>()->Running().type)
        {
        case QuestType::Main: return Master::QuestStageRewardMaster::GetByStageRewardId(id);
        case QuestType::Ticket: return Master::TicketQuestStageRewardMaster::GetByStageRewardId(id);
        case QuestType::Material: return Master::MaterialQuestStageRewardMaster::GetByStageRewardId(id);
        case QuestType::Event: return Master::EventQuestStageRewardMaster::GetByStageRewardId(id);
        default: return {};
        }
    }();
    std::vector<ItemContainer> items;
    for (auto const* reward : rewards)
        items.emplace_back(reward->itemType, reward->itemId, reward->amount);
    return items;
}

int BattleData::totalDropWeight() const
{
    return std::accumulate(Drops.begin(), Drops.end(), 0, [](int sum, auto const* drop) { return sum + drop->weight; });
}

}
