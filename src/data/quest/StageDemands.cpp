#include "data/quest/StageDemands.h"

#include "data/quest/BossRushData.h"
#include "data/quest/EventData.h"
#include "data/quest/HiveData.h"
#include "data/quest/QuestCourse.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SideQuests.h"
#include "data/runtime/RuntimeData.h"

namespace data::rt {

namespace {

template <class Stage>
int FuelOf(Stage const& stage)
{
    if constexpr (!std::same_as<Stage, QuestStage>)
        return stage.master.stamina;
    else
        return CampaignsOn(stage.master).Change(CampaignBoon::Stamina, stage.master.stamina);
}

template <class Stage>
std::optional<StageDemands> Of(QuestType type, std::shared_ptr<Stage> const& stage)
{
    if (!stage)
        return std::nullopt;
    auto const battles = stage->GetBattleStageIds();
    auto const conditions = stage->organizeCondition();
    int const battle = battles.empty() ? 0 : battles.front();
    bool const hasMap = HasMap(type, stage->questId());
    bool const isDefense = !hasMap && Master::OrDefault(Master::BattleStageMaster::GetById(battle)).questKind == QuestKind::DefenseBattle;
    StageDemands demands{.title = stage->subtitle(),
                         .fuel = FuelOf(*stage),
                         .battleStageId = battle,
                         .hasMap = hasMap,
                         .conditions = {conditions.begin(), conditions.end()},
                         .gate = isDefense ? Master::DefenseBattleMaster::GetByBattleStageId(battle) : nullptr};
    demands.isPaidWithUnits = type == QuestType::Event && OnlyBattleOf(type, stage->questId()) != 0;
    return demands;
}

std::optional<StageDemands> Of(Master::HiveStageRecord const* floor)
{
    if (!floor)
        return std::nullopt;
    return StageDemands{.title = floor->subTitle,
                        .fuel = floor->stamina,
                        .battleStageId = floor->battleId,
                        .conditions = HiveData::ConditionsOf(*floor),
                        .isTower = true};
}

/// A boss costs nothing but what the units need.
std::optional<StageDemands> Of(std::shared_ptr<BossRushQuestData> const& quest)
{
    if (!quest)
        return std::nullopt;
    auto const conditions = quest->OrganizeConditions();
    return StageDemands{.title = quest->master.title,
                        .battleStageId = quest->master.battleStageId,
                        .conditions = {conditions.begin(), conditions.end()}};
}

}

Campaigns CampaignsOn(Master::StageRecord const& stage)
{
    auto const& runtime = *ziz::RuntimeData::Instance();
    return runtime.campaignData.ForBattle(stage.chapterId, stage.difficulty, runtime.userStatus.playerLevel());
}

Campaigns CampaignsOn(QuestType type, int stageId)
{
    return CampaignsOn(Master::OrDefault(type == QuestType::Main ? Master::QuestStageMaster::GetById(stageId) : nullptr));
}

std::optional<StageDemands> DemandsOf(QuestType type, int stageId)
{
    auto const& runtime = *ziz::RuntimeData::Instance();
    switch (type)
    {
    case QuestType::Main: return Of(type, runtime.questMainData.getQuestStageById(stageId));
    case QuestType::Ticket: return Of(type, runtime.ticketQuestData.getQuestStageById(stageId));
    case QuestType::Material: return Of(type, runtime.materialQuestData.getQuestStageById(stageId));
    case QuestType::Event: return Of(type, runtime.eventGroupData.GetEventQuestStage(stageId));
    case QuestType::Hive: return Of(Master::HiveStageMaster::GetById(stageId));
    case QuestType::Bossrush: return Of(runtime.bossRushGroupData.GetBossRushQuestData(stageId));
    default: return std::nullopt;
    }
}

}
