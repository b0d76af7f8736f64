/*
 * Puts events, boss rushes, towers and expeditions into indented text, one function for each kind.
 * Each function first takes its main row by number and dereferences it unchecked, so the number
 * must exist in that table. It then follows that number, or ids in the row, to the rows that
 * belong to it, and leaves their wording to the helpers of Words.h. Nothing is kept from one call
 * to the next.
 */
#include "Views.h"

#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/event/Expedition.h"
#include "master/event/Hive.h"

namespace ziz::Master {

void PrintEvent(int number, Wanted const&)
{
    auto const& event = *EventMaster::GetById(number);
    Line(0, "Event {}: {}, {}, from {} to {}, its shop to {}", number, event.title, Word(event.kind), event.startDate, event.endDate,
         event.shopEndDate);
    for (auto const* bonus : EventCharactersMaster::GetByEventId(number))
        Line(1, "+{}% points with {}", bonus->bonusPercentage, data::rt::ItemContainer(ItemContainerType::Character, bonus->characterId, 1).Name());

    // The shop's title and its goods are looked up separately, both by the event's number. Without
    // a shop row the title line is left out, but goods would still be listed.
    if (auto const* shop = EventShopMaster::GetByEventId(number))
        Line(1, "Shop {}: {}", shop->id, shop->title);
    // A purchaseLimit of 0 stands for no limit: 3 gives "3 times", 0 gives "any number of times".
    for (auto const* goods : EventShopItemMaster::GetByEventId(number))
        Line(2, "{} for {} points, {}", Amount(goods->itemType, goods->itemId, goods->itemAmount), goods->price,
             goods->purchaseLimit ? fmt::format("{} times", goods->purchaseLimit) : "any number of times");

    for (auto const* stage : EventQuestStageMaster::GetByEventId(number))
    {
        PrintStage(1, *stage);
        if (stage->battleStageId > 0)
            PrintBattle(2, stage->battleStageId);
    }
}

void PrintBossrush(int number, Wanted const&)
{
    auto const& rush = *BossrushMaster::GetById(number);
    // With a resetType of 0 the dates are ignored and the rush counts as always open; any other
    // value prints them.
    Line(0, "Boss rush {}: {}, opened by {} {}", number,
         rush.resetType ? fmt::format("from {} to {}", rush.startDate, rush.endDate) : "always open", Word(rush.conditionType), rush.conditionParam);
    Line(1, "Scores at levels 60, 80 and 100: {}%, {}%, {}%", rush.lv60, rush.lv80, rush.lv100);
    for (auto const* reward : rush.GetScoreRewards())
        Line(1, "{} for {} points", Amount(*reward), reward->score);

    // Squad conditions hang on the quest's organizeConditionId, not on the number of the rush, so
    // each quest brings its own.
    for (auto const* quest : BossrushQuestMaster::GetByBossRushId(number))
    {
        Line(1, "{}: won by {}, lost by {}; against {}; squads: {}", quest->title, quest->VictoryCondition().title, quest->LoseCondition().title,
             Enemies(quest->GetStageEnemies()), Conditions(BossrushStageOrganizeConditionMaster::GetByConditionId(quest->organizeConditionId)));
        PrintBattle(2, quest->battleStageId);
    }
}

void PrintTower(int number, Wanted const&)
{
    constexpr std::string_view days[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

    auto const& tower = *HiveMaster::GetById(number);
    std::vector<std::string> open;
    // The day is both what IsOpen is asked and the index into the names, so both must count from 0
    // for Sunday. Open on days 1 and 3 gives "Monday, Wednesday"; with no open day Joined writes
    // "none".
    for (int day = 0; day < 7; ++day)
        if (OrDefault(HiveScheduleMaster::GetById(number)).IsOpen(day))
            open.emplace_back(days[day]);
    Line(0, "Tower {}: {}, from {} to {}, open on {}", number, tower.title, tower.startDate, tower.endDate, Joined(std::move(open)));

    // Floors come from a search over the member hiveId. Enemies, drops, rewards and squad
    // conditions are then found by four separate ids in the floor's row, not by its stage number.
    for (auto const* floor : HiveStageMaster::Where(&HiveStageRecord::hiveId, number))
    {
        // Stamina is named by its type alone, so the id passed with it is 0.
        Line(1, "Floor {}: {}, for {}; won by {}, lost by {}; squads: {}", floor->stageNumber, floor->subTitle,
             Amount(ItemContainerType::Stamina, 0, floor->stamina), floor->VictoryConditionText(), floor->LoseConditionText(),
             Conditions(HiveStageOrganizeConditionMaster::GetByConditionId(floor->organizeConditionId)));
        Line(2, "Against {}; drops {}; rewards {}", Enemies(HiveStageEnemyMaster::GetByStageEnemyId(floor->stageEnemyId)),
             Amounts(HiveStageDropMaster::GetByStageDropId(floor->stageDropId)),
             Rewards(HiveStageRewardMaster::GetByStageRewardId(floor->stageRewardId)));
        PrintBattle(2, floor->battleId);
    }
}

void PrintExpedition(int number, Wanted const&)
{
    auto const& expedition = *ExpeditionMaster::GetById(number);
    Line(0, "Expedition {}: {}, {}, {} minutes, for {}, opened by stage {}", number, expedition.title, Word(expedition.expeditionKind),
         expedition.time, Amount(ItemContainerType::Stamina, 0, expedition.stamina), expedition.questId);
    Line(1, "Pilots from level {}: {}", expedition.requireLevel, Conditions(ExpeditionConditionMaster::GetByConditionId(expedition.conditionId)));
    Line(1, "{} experience for each", expedition.rewardExp);
    // A fixed reward is told as "always" and its weight is not shown. For the others the weight is
    // printed as stored, not turned into a percentage.
    for (auto const* reward : ExpeditionRewardMaster::GetByRewardId(expedition.rewardId))
        Line(1, "{}, {}", Amount(*reward), reward->fixedReward ? "always" : fmt::format("weight {}", reward->weight));
}

}
