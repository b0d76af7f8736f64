#include "data/quest/HiveData.h"

#include "data/GameDay.h"
#include "data/user/UserData.h"

namespace data::rt {

std::shared_ptr<UserHive> HiveData::GetUserHive(int hiveId) const
{
    return UserData::Instance()->userHiveData.Get(hiveId);
}

bool HiveData::IsHiveStageClear(int stageId) const
{
    return std::ranges::any_of(userHiveStageList, [&](auto const& stage) { return stage && stage->stageId == stageId && stage->cleared; });
}

std::vector<ItemContainer> HiveData::RewardsOf(Master::HiveStageRecord const& stage)
{
    std::vector<ItemContainer> rewards;
    for (auto const* reward : Master::HiveStageRewardMaster::GetByStageRewardId(stage.stageRewardId))
        rewards.emplace_back(*reward);
    return rewards;
}

std::vector<ItemContainer> HiveData::DropsOf(Master::HiveStageRecord const& stage)
{
    std::vector<ItemContainer> drops;
    for (auto const* drop : Master::HiveStageDropMaster::GetByStageDropId(stage.stageDropId))
        drops.emplace_back(*drop);
    return drops;
}

std::vector<Master::BattleEnemyRecord const*> HiveData::BattleEnemiesOf(Master::HiveStageRecord const& stage)
{
    return rt::BattleEnemiesOf({stage.battleId});
}

OrganizeConditions HiveData::ConditionsOf(Master::HiveStageRecord const& stage)
{
    return Master::HiveStageOrganizeConditionMaster::GetByConditionId(stage.organizeConditionId);
}

bool HiveData::IsUnlockHive()
{
    constexpr int openingTower = 4;
    for (auto const* floor : GetStageMasterList(openingTower))
        if (floor->stageNumber == 1)
        {
            auto const stage = UserData::Instance()->userQuestStageData.Get(floor->conditionParam);
            return stage && stage->cleared;
        }
    return false;
}

int HiveData::GetHeldDayOfWeek()
{
    return GameDay(ServerClock::NetworkDate()).Parts().weekday;
}

}
