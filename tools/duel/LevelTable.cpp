#include "LevelTable.h"

#include "battle/Duel.h"
#include "data/quest/StageNumber.h"
#include "master/character/Experience.h"
#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/event/Hive.h"
#include "master/item/Item.h"
#include "master/map/BattlesOnMap.h"
#include "master/quest/Difficulty.h"
#include "master/quest/MaterialQuest.h"
#include "master/quest/QuestStage.h"
#include "master/quest/TicketQuest.h"

#include <iostream>

namespace ziz {

namespace {

using Rewards = std::vector<Master::StageRewardRecord const*>;

struct Stage
{
    std::string name;
    std::vector<int> battles;
    Rewards rewards;
    int rushLevel = 0;
};

int LevelOf(int exp)
{
    constexpr int usualCurve = 1;
    return Master::OrDefault(Master::CharacterExpMaster::GetLevelData(usualCurve, exp)).level;
}

/// What a record teaches; nothing for other goods.
int ExpIn(auto const& goods)
{
    auto const& item = Master::OrDefault(Master::ItemMaster::GetById(goods.itemType == ItemContainerType::Item ? goods.itemId : 0));
    return item.itemKind == ItemKind::ExpAdd ? item.param_1 * goods.amount : 0;
}

/// On average.
int ExpInDrops(int dropTableId)
{
    constexpr int drops = 3;
    int weight = 0, exp = 0;
    for (auto const* drop : Master::BattleDropMaster::GetByDropTableId(dropTableId))
    {
        weight += drop->weight;
        exp += drop->weight * ExpIn(*drop);
    }
    return weight > 0 ? drops * exp / weight : 0;
}

/// For each pilot of the squad: of the battles, and his share of the records that they and the stage give each time.
int ExpOf(Stage const& stage)
{
    constexpr int squadSize = 4;
    int own = 0, shared = 0;
    for (int id : stage.battles)
    {
        auto const& battle = Master::OrDefault(Master::BattleStageMaster::GetById(id));
        own += battle.rewardExp;
        shared += ExpInDrops(battle.dropTableId);
    }
    for (auto const* reward : stage.rewards)
        if (reward->slotType == SlotType::Fixed)
            shared += ExpIn(*reward);
    return own + shared / squadSize;
}

int LevelThatWins(Stage const& stage)
{
    constexpr int highest = 80;
    std::vector<Battle::BattleSetup> battles;
    for (int battle : stage.battles)
    {
        battles.push_back(Battle::BattleSetup::OfStage(battle));
        battles.back().bossrushLevel = stage.rushLevel;
    }
    return Battle::LevelThatWins(battles, highest);
}

void PrintStages(std::string_view title, std::vector<Stage> const& stages, int exp)
{
    std::cout << "\n" << title << "\n  wins arrives\n";
    for (auto const& stage : stages)
    {
        std::cout << fmt::format("{:6}{:8}  {}", LevelThatWins(stage), LevelOf(exp), stage.name) << std::endl;
        exp += ExpOf(stage);
    }
}

/// Normal stages first, then the hard ones, as they open.
std::vector<Stage> MainStages()
{
    auto rows = Master::QuestStageMaster::GetAllRecords();
    std::ranges::stable_sort(rows, {}, [](auto const* row) { return row->difficulty; });
    std::vector<Stage> stages;
    for (auto const* row : rows)
        stages.push_back({fmt::format("{} {}{}", data::rt::StageNumber(*row), row->subtitle, row->difficulty == int(Difficulty::Hard) ? ", hard" : ""),
                          Master::BattlesOnMap(row->simulationId), row->GetStageRewards()});
    return stages;
}

std::vector<Stage> StagesOf(Master::EventRecord const& event)
{
    std::vector<Stage> stages;
    for (auto const* row : Master::EventQuestStageMaster::GetByEventId(event.id))
        if (!row->isStory)
            stages.push_back({row->subtitle, {row->battleStageId}, row->GetStageRewards()});
    return stages;
}

std::vector<Stage> SideStages()
{
    std::vector<Stage> stages;
    for (auto const* row : Master::MaterialQuestStageMaster::GetAllRecords())
        stages.push_back({row->subTitle, {row->battleId}});
    for (auto const* row : Master::TicketQuestStageMaster::GetAllRecords())
        stages.push_back({row->subTitle, {row->battleStageId}});
    for (auto const* row : Master::HiveStageMaster::GetAllRecords())
        stages.push_back({row->subTitle, {row->battleId}});
    for (auto const* row : Master::BossrushQuestMaster::GetAllRecords())
        for (int level : {60, 80, 100})
            stages.push_back({fmt::format("{} Lv {}", row->title, level), {row->battleStageId}, {}, level});
    return stages;
}

}

void PrintLevelTable()
{
    constexpr size_t firstChapter = 3;
    auto const main = MainStages();
    int begun = 0;
    for (auto const& stage : main | std::views::take(firstChapter))
        begun += ExpOf(stage);

    PrintStages("Main quest", main, 0);
    std::cout << "\nEvents are begun after the first chapter.\n";
    for (auto const* event : Master::EventMaster::GetAllRecords())
        if (auto const stages = StagesOf(*event); !stages.empty())
            PrintStages(event->title, stages, begun);

    std::cout << "\nWhat can be played at any time\n  wins\n";
    for (auto const& stage : SideStages())
        std::cout << fmt::format("{:6}  {}", LevelThatWins(stage), stage.name) << std::endl;
}

}
