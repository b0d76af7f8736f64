#include "data/quest/SideQuests.h"

#include "data/GameDay.h"
#include "data/user/UserData.h"

namespace data::rt {

namespace {

template <class Stage, class Rows, class Progress>
StageList<Stage> StagesOf(Rows const& rows, Progress const& progress)
{
    StageList<Stage> stages;
    for (auto const* row : rows)
        stages.push_back(std::make_shared<Stage>(*row, progress.Get(row->id)));
    return stages;
}

template <class Quest>
Quest const* Find(std::vector<Quest> const& quests, int id)
{
    auto found = std::ranges::find(quests, id, [](auto const& quest) { return quest.master.id; });
    return found == quests.end() ? nullptr : &*found;
}

template <class Quest>
auto FindStageOfAny(std::vector<Quest> const& quests, int questId) -> typename decltype(Quest::stages)::value_type
{
    for (auto const& quest : quests)
        if (auto stage = FindStage(quest.stages, questId))
            return stage;
    return nullptr;
}

}

void TicketQuestData::Reload()
{
    quests.clear();
    for (auto const* quest : Master::TicketQuestMaster::GetAllRecords())
        quests.push_back({*quest, StagesOf<TicketQuestStage>(Master::TicketQuestStageMaster::GetByTicketQuestId(quest->id),
                                                             UserData::Instance()->userTicketQuestStageData)});
}

TicketQuest const* TicketQuestData::getQuest(int ticketQuestId) const { return Find(quests, ticketQuestId); }
std::shared_ptr<TicketQuestStage> TicketQuestData::getQuestStageById(int questId) const { return FindStageOfAny(quests, questId); }

std::vector<int> MaterialQuestData::QuestsOfDay(int weekday)
{
    auto const& day = OrDefault(Master::MaterialQuestScheduleMaster::GetById(weekday + 1));
    std::vector<int> ids{day.quesutId_1, day.quesutId_2, day.quesutId_3, day.quesutId_4};
    std::erase(ids, 0);
    return ids;
}

void MaterialQuestData::Reload()
{
    auto const& user = *UserData::Instance();
    quests.clear();
    for (int id : QuestsOfDay(GameDay(ServerClock::NetworkDate()).Parts().weekday))
    {
        auto const* quest = Master::MaterialQuestMaster::GetById(id);
        if (!quest)
        {
            LogError("Today's material quest {} does not exist.", id);
            continue;
        }
        auto const progress = user.userMaterialQuestData.Get(id);
        quests.push_back({*quest, StagesOf<MaterialQuestStage>(Master::MaterialQuestStageMaster::GetByQuestId(id), user.userMaterialQuestStageData),
                          progress ? progress->times : 0});
    }
}

MaterialQuest const* MaterialQuestData::getQuest(int materialQuestId) const { return Find(quests, materialQuestId); }
std::shared_ptr<MaterialQuestStage> MaterialQuestData::getQuestStageById(int questId) const { return FindStageOfAny(quests, questId); }

}
