#include "data/quest/StageTries.h"

#include "data/quest/QuestMainData.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"

namespace data::rt {

std::optional<int> TriesLeft(QuestType type, int stageId)
{
    auto const* stage = type == QuestType::Main    ? Master::QuestStageMaster::GetById(stageId)
                        : type == QuestType::Event ? Master::EventQuestStageMaster::GetById(stageId)
                                                   : nullptr;
    if (!stage || stage->difficulty != int(Difficulty::Hard))
        return std::nullopt;
    if (type == QuestType::Main)
        return ziz::RuntimeData::Instance()->questMainData.challengesLeft();
    int const limit = OrDefault(Master::EventMaster::GetById(stage->eventId)).hardChallengesLimit;
    auto const status = UserData::Instance()->userEventQuestStatus.Get(stage->eventId);
    int const used = status ? status->challengesToday - status->paidChallengesToday : 0;
    return limit > 0 ? std::optional(std::max(limit - used, 0)) : std::nullopt;
}

}
