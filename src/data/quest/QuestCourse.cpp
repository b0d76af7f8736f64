#include "data/quest/QuestCourse.h"

#include "data/system/ServerClock.h"
#include "data/user/UserData.h"
#include "master/battle/BattleStage.h"
#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/event/Hive.h"
#include "master/map/SimulationMap.h"
#include "master/quest/MaterialQuest.h"
#include "master/quest/QuestStage.h"
#include "master/quest/TicketQuest.h"

namespace data::rt {

bool HasMap(QuestType type, int stageId)
{
    if (type == QuestType::Main)
        return Master::OrDefault(Master::QuestStageMaster::GetById(stageId)).simulationId != 0;
    if (type != QuestType::Event)
        return false;
    auto const& stage = Master::OrDefault(Master::EventQuestStageMaster::GetById(stageId));
    return stage.simulationId != 0 && Master::OrDefault(Master::EventMaster::GetById(stage.eventId)).skipSimulation == 0;
}

int OnlyBattleOf(QuestType type, int stageId)
{
    switch (type)
    {
    case QuestType::Event:
    {
        auto const& stage = Master::OrDefault(Master::EventQuestStageMaster::GetById(stageId));
        return HasMap(type, stageId) || stage.isStory ? 0 : stage.battleStageId;
    }
    case QuestType::Ticket: return Master::OrDefault(Master::TicketQuestStageMaster::GetById(stageId)).battleStageId;
    case QuestType::Material: return Master::OrDefault(Master::MaterialQuestStageMaster::GetById(stageId)).battleId;
    case QuestType::Hive: return Master::OrDefault(Master::HiveStageMaster::GetById(stageId)).battleId;
    case QuestType::Bossrush: return Master::OrDefault(Master::BossrushQuestMaster::GetById(stageId)).battleStageId;
    default: return 0;
    }
}

/// Of the main quest or of an event.
static Master::StageRecord const* StageOf(QuestType type, int stageId)
{
    return type == QuestType::Event ? Master::EventQuestStageMaster::GetById(stageId) : Master::QuestStageMaster::GetById(stageId);
}

bool Exists(QuestType type, int stageId)
{
    if (type == QuestType::Main || type == QuestType::Event)
    {
        auto const* stage = StageOf(type, stageId);
        if (!stage || (type == QuestType::Event && !Master::EventMaster::GetById(stage->eventId)))
            return false;
        if (HasMap(type, stageId))
            return Master::SimulationMapMaster::GetById(stage->simulationId) != nullptr;
        if (stage->isStory != 0)
            return true;
    }
    if (type == QuestType::Bossrush && !Master::BossrushMaster::GetById(Master::OrDefault(Master::BossrushQuestMaster::GetById(stageId)).bossrushId))
        return false;
    return Master::BattleStageMaster::GetById(OnlyBattleOf(type, stageId)) != nullptr;
}

bool CanGoOn(QuestType type, int stageId)
{
    if (!Exists(type, stageId))
        return false;
    return type != QuestType::Event || ziz::ServerClock::NetworkDate() < Master::EventMaster::GetById(StageOf(type, stageId)->eventId)->EndDate();
}

int FuelForBattle(int own, int lent, float lentRate, bool areFriends)
{
    int const borrowed = int(std::ceil(lentRate * float(lent)));
    return std::max(own + borrowed - (areFriends && lent > 0 ? UserFollowData::MutualStaminaReduceAmount : 0), 0);
}

}
