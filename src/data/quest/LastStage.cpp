#include "data/quest/LastStage.h"

#include "data/local/UserConfigData.h"
#include "data/quest/EventData.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/StageNumber.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"

namespace data::rt {

std::optional<LastStage> LastStage::Get() { return Of(QuestTopData::LastQuestType(), QuestTopData::LastQuestStageId()); }

std::optional<LastStage> LastStage::Of(QuestType type, int id)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const of = [type](auto const& stage) -> std::optional<LastStage> {
        if (!stage)
            return std::nullopt;
        return LastStage{stage->master, type, stage->cleared(), stage->evaluations()};
    };
    if (type == QuestType::Main)
        return of(runtime.questMainData.getQuestStageById(id));
    if (type == QuestType::Event)
        return of(runtime.eventGroupData.GetEventQuestStage(id));
    return std::nullopt;
}

std::string LastStage::Number() const
{
    return master.eventId ? fmt::format("#{}", master.stageNumber) : StageNumber(master);
}

bool LastStage::HasStory() const
{
    return master.storyId > 0 || master.storyId1 > 0;
}

bool LastStage::TellsStories(bool wasCleared) const
{
    return master.isStory || (HasStory() && (!wasCleared || LocalDataModel::Get<LocalData::UserConfigData>()->forceStoryPlay));
}

}
