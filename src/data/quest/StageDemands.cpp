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
    auto demands = RulesOf(type, stage->questId());
    demands.title = stage->subtitle();
    demands.fuel = FuelOf(*stage);
    demands.battleStageId = battles.empty() ? 0 : battles.front();
    demands.hasMap = HasMap(type, stage->questId());
    demands.isPaidWithUnits = type == QuestType::Event && OnlyBattleOf(type, stage->questId()) != 0;
    return demands;
}

std::optional<StageDemands> Of(Master::HiveStageRecord const* floor)
{
    if (!floor)
        return std::nullopt;
    auto demands = RulesOf(QuestType::Hive, floor->id);
    demands.title = floor->subTitle;
    demands.fuel = floor->stamina;
    demands.battleStageId = floor->battleId;
    return demands;
}

/// A boss costs nothing but what the units need.
std::optional<StageDemands> Of(std::shared_ptr<BossRushQuestData> const& quest)
{
    if (!quest)
        return std::nullopt;
    auto demands = RulesOf(QuestType::Bossrush, quest->id());
    demands.title = quest->master.title;
    demands.battleStageId = quest->master.battleStageId;
    return demands;
}

template <class Kind>
OrganizeConditions ConditionsOf(int stageId)
{
    return StageView<Kind>(Master::OrDefault(Kind::Master::GetById(stageId)), nullptr).organizeCondition();
}

OrganizeConditions ConditionsOf(QuestType type, int stageId)
{
    switch (type)
    {
    case QuestType::Main: return ConditionsOf<MainStageKind>(stageId);
    case QuestType::Ticket: return ConditionsOf<TicketStageKind>(stageId);
    case QuestType::Material: return ConditionsOf<MaterialStageKind>(stageId);
    case QuestType::Event: return ConditionsOf<EventStageKind>(stageId);
    case QuestType::Hive: return HiveData::ConditionsOf(Master::OrDefault(Master::HiveStageMaster::GetById(stageId)));
    case QuestType::Bossrush: return BossRushQuestData{Master::OrDefault(Master::BossrushQuestMaster::GetById(stageId))}.OrganizeConditions();
    default: return {};
    }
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

StageDemands RulesOf(QuestType type, int stageId)
{
    int const battle = OnlyBattleOf(type, stageId);
    bool const isDefense = Master::OrDefault(Master::BattleStageMaster::GetById(battle)).questKind == QuestKind::DefenseBattle;
    return {.conditions = ConditionsOf(type, stageId),
            .isTower = type == QuestType::Hive,
            .gate = isDefense ? Master::DefenseBattleMaster::GetByBattleStageId(battle) : nullptr};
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
