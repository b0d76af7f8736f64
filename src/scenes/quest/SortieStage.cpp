#include "scenes/quest/SortieStage.h"

#include "data/TimeLeft.h"
#include "data/quest/BossRushData.h"
#include "data/quest/EventData.h"
#include "data/quest/HiveData.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SideQuests.h"
#include "data/quest/StageNumber.h"
#include "data/runtime/RuntimeData.h"
#include "utility/Numbers.h"

namespace ziz {

namespace {

using data::rt::ItemContainer, data::rt::StageReward;

std::vector<StageReward> DropsToShow(std::vector<ItemContainer> const& drops)
{
    std::vector<StageReward> shown;
    for (auto const& drop : drops)
        shown.push_back({drop});
    return shown;
}

/// What all kinds have in common.
template <class Kind>
void Describe(SortieStage& shown, data::rt::StageView<Kind> const& stage, std::vector<ItemContainer> rewards)
{
    shown.victory = stage.victoryConditions();
    shown.defeat = stage.loseConditions();
    shown.isCleared = stage.cleared();
    shown.rewards = data::rt::RewardsToShow(rewards, stage.cleared(), stage.hasAllEvaluations());
    shown.drops = DropsToShow(stage.StageDrops());
    auto const listed = stage.master.GetStageEnemies();
    shown.enemies = data::rt::EnemiesOfStage({listed.begin(), listed.end()}, stage.GetStageBattleEnemies());
}

/// Of the main quest and of events.
template <class Kind>
void DescribeStory(SortieStage& shown, data::rt::StageView<Kind> const& stage, std::vector<ItemContainer> rewards)
{
    Describe(shown, stage, std::move(rewards));
    auto const& master = stage.master;
    for (size_t i = 0; i < master.Achievements().size(); ++i)
        if (auto const* goal = master.Achievements()[i])
            shown.goals.push_back({goal->title, stage.evaluations()[i]});
    shown.hasStory = master.storyId > 0 || master.storyId1 > 0;
    shown.isOnlyStory = master.isStory != 0;
    shown.squadLimit = master.sortieGroupLimit;
}

void Describe(SortieStage& shown, data::rt::QuestStage const& stage)
{
    auto const& quests = RuntimeData::Instance()->questMainData;
    DescribeStory(shown, stage, stage.StageRewards());
    shown.number = data::rt::StageNumber(stage.master);
    if (stage.master.difficulty == int(data::rt::Difficulty::Hard))
        shown.tries = TriesToday(quests.challengesLeft(), ServerConstants::Instance().challengesLimit);
}

/// The points that its battle yields on average stand before the rewards.
void Describe(SortieStage& shown, data::rt::EventQuestStage const& stage)
{
    std::vector<ItemContainer> rewards;
    for (auto const& points : data::rt::EventPointsOf(stage.master.battleStageId))
    {
        auto const average = int(RoundHalfEven(float(points.min + points.max) * 0.5f));
        auto& reward = rewards.emplace_back(ItemContainerType::EventPoint, 0, average, stage.master.eventId, points.eventPointId);
        reward.slotType = SlotType::EventPoint;
    }
    std::ranges::move(stage.StageRewards(), std::back_inserter(rewards));
    DescribeStory(shown, stage, std::move(rewards));
    if (shown.demands.gate)
        shown.defeat += "\n護衛対象の耐久力0";
}

/// Its stars are the goals of the battle.
void Describe(SortieStage& shown, data::rt::TicketQuestStage const& stage)
{
    Describe(shown, stage, stage.StageRewards());
    auto const& battle = Master::OrDefault(Master::BattleStageMaster::GetById(shown.demands.battleStageId));
    int const goals[] = {battle.objectiveId1, battle.objectiveId2, battle.objectiveId3};
    for (size_t i = 0; i < std::size(goals); ++i)
        if (auto const* goal = Master::BattleObjectiveMaster::GetById(goals[i]))
            shown.goals.push_back({goal->title, stage.evaluations()[i]});
}

void Describe(SortieStage& shown, data::rt::MaterialQuestStage const& stage)
{
    Describe(shown, stage, stage.StageRewards());
    if (auto const* quest = RuntimeData::Instance()->materialQuestData.getQuest(stage.master.materialQuestId))
        shown.tries = TriesToday(quest->left());
}

void Describe(SortieStage& shown, Master::HiveStageRecord const& floor)
{
    using data::rt::HiveData;
    auto const& hive = RuntimeData::Instance()->hiveData;
    shown.title = HiveData::GetHiveStageText(floor.stageNumber);
    shown.victory = floor.VictoryConditionText();
    shown.defeat = floor.LoseConditionText();
    shown.isCleared = hive.IsHiveStageClear(floor.id);
    shown.rewards = data::rt::RewardsToShow(HiveData::RewardsOf(floor), shown.isCleared, false);
    shown.drops = DropsToShow(HiveData::DropsOf(floor));
    auto const listed = Master::HiveStageEnemyMaster::GetByStageEnemyId(floor.stageEnemyId);
    shown.enemies = data::rt::EnemiesOfStage({listed.begin(), listed.end()}, HiveData::BattleEnemiesOf(floor));
    if (auto const left = hive.TriesLeft(floor.hiveId))
        shown.tries = TriesToday(*left);
}

void Describe(SortieStage& shown, data::rt::BossRushQuestData const& quest)
{
    shown.title = fmt::format("{}Lv{}", quest.master.title, quest.Level);
    shown.attribute = AttributeType(quest.master.attribute);
    shown.victory = quest.master.VictoryCondition().title;
    shown.defeat = quest.master.LoseCondition().title;
    auto const listed = quest.master.GetStageEnemies();
    shown.enemies = data::rt::EnemiesOfStage({listed.begin(), listed.end()}, quest.GetStageBattleEnemies(), quest.Level);
}

}

std::optional<SortieStage> SortieStage::Find(QuestType type, int stageId)
{
    auto demands = data::rt::DemandsOf(type, stageId);
    if (!demands)
        return std::nullopt;
    SortieStage shown{.type = type, .id = stageId, .demands = *demands, .title = demands->title};
    auto const& runtime = *RuntimeData::Instance();
    switch (type)
    {
    case QuestType::Main: Describe(shown, *runtime.questMainData.getQuestStageById(stageId)); break;
    case QuestType::Event: Describe(shown, *runtime.eventGroupData.GetEventQuestStage(stageId)); break;
    case QuestType::Ticket: Describe(shown, *runtime.ticketQuestData.getQuestStageById(stageId)); break;
    case QuestType::Material: Describe(shown, *runtime.materialQuestData.getQuestStageById(stageId)); break;
    case QuestType::Hive: Describe(shown, *Master::HiveStageMaster::GetById(stageId)); break;
    case QuestType::Bossrush: Describe(shown, *runtime.bossRushGroupData.GetBossRushQuestData(stageId)); break;
    default: return std::nullopt;
    }
    return shown;
}

}
