#include "data/quest/HiveData.h"

#include "data/GameDay.h"
#include "data/runtime/ItemContainer.h"
#include "data/user/UserData.h"

namespace data::rt {

/// Of no attribute. Its first floor tells what opens them all.
constexpr int commonTower = 4;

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

int HiveData::ReachedFloor(int hiveId) const
{
    auto const tower = GetUserHive(hiveId);
    auto const* reached = tower ? Master::HiveStageMaster::GetById(tower->arrivalStageId) : nullptr;
    return reached ? reached->stageNumber : 1;
}

std::optional<int> HiveData::TriesLeft(int hiveId) const
{
    auto const tower = GetUserHive(hiveId);
    return TriesLeft(hiveId, tower ? tower->times : 0);
}

std::optional<int> HiveData::TriesLeft(int hiveId, int tried)
{
    int const limit = OrDefault(Master::HiveMaster::GetById(hiveId)).limit;
    return limit == 0 || hiveId == commonTower ? std::nullopt : std::optional(std::max(limit - tried, 0));
}

bool HiveData::IsHeld(Master::HiveRecord const& tower)
{
    auto const now = ServerClock::NetworkDate();
    return (tower.startDate.empty() && tower.endDate.empty()) || (tower.StartDate() < now && now < tower.EndDate());
}

int HiveData::OpeningStage()
{
    auto const floors = GetStageMasterList(commonTower);
    auto const first = std::ranges::find(floors, 1, &Master::HiveStageRecord::stageNumber);
    return first == floors.end() ? 0 : (*first)->conditionParam;
}

bool HiveData::IsUnlockHive()
{
    auto const stage = UserData::Instance()->userQuestStageData.Get(OpeningStage());
    return stage && stage->cleared;
}

int HiveData::GetHeldDayOfWeek()
{
    return GameDay(ServerClock::NetworkDate()).Parts().weekday;
}

bool HiveData::IsOpenToday(int hiveId)
{
    auto const* tower = Master::HiveMaster::GetById(hiveId);
    auto const* days = Master::HiveScheduleMaster::GetById(hiveId);
    return tower && IsHeld(*tower) && days && days->IsOpen(GetHeldDayOfWeek());
}

}
