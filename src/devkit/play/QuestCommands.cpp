#include "devkit/play/QuestCommands.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/ActionPartResultItemSceneArgument.h"
#include "app/scene/argument/BattleSceneArgument.h"
#include "app/scene/argument/SimulationSceneArgument.h"
#include "app/window/DialogManager.h"
#include "battle/OpenBattle.h"
#include "data/quest/EventData.h"
#include "data/quest/LastStage.h"
#include "data/quest/OrganizeInfo.h"
#include "data/runtime/FollowUser.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "devkit/play/PlayScript.h"
#include "devkit/play/ScreenCommands.h"

namespace ziz::devkit {

namespace {

using data::rt::ResultStatus;

int NumberAt(PlayScript::Words const& words, size_t place, int otherwise)
{
    return place < words.size() ? std::stoi(words[place]) : otherwise;
}

/// The first who lends a unit takes the last place of the squad.
void Borrow(int squad)
{
    for (auto const& lender : data::rt::FollowUsers(UserData::Instance()->userFollowQuestData))
        if (lender->unit.isValid())
            return data::rt::OrganizeInfo::SetLendingUnit(squad, data::rt::Group::Size, lender->unit.character->Id(), 0, lender->unit.zur->Id(), lender->IsMutual());
    throw PlayScript::Failure("nobody lends a unit");
}

/// Of the main quest, or of the first event that runs. Its stages that only tell a story are over at once.
Task<Result> Begin(int stage, bool isEvent)
{
    auto& api = Api<QuestApi>();
    if (!isEvent)
        co_return co_await api.MainQuestStart(stage);
    auto& runtime = *RuntimeData::Instance();
    if (runtime.eventGroupData.events.empty())
        throw PlayScript::Failure("no event runs");
    auto const event = runtime.eventGroupData.events.front();
    runtime.candidateEventId = event->id();
    for (auto const& each : event->stages)
        if (each->master.isStory && !each->cleared())
        {
            co_await api.EventStoryQuestStart(each->questId());
            co_await api.EventStoryQuestEnd();
        }
    co_return co_await api.EventQuestStart(stage);
}

/// quest STAGE [SQUAD [SQUAD]] [event] [friend]
Task<> BeginQuest(PlayScript&, PlayScript::Words words)
{
    if (words.back() == "friend")
    {
        words.pop_back();
        Borrow(NumberAt(words, 2, 1));
    }
    bool const isEvent = words.back() == "event";
    if (isEvent)
        words.pop_back();
    int const stage = NumberAt(words, 1, 1);
    data::rt::OrganizeInfo::SetSortie(NumberAt(words, 2, 1), NumberAt(words, 3, 0));
    auto const beginning = Begin(stage, isEvent);
    co_await Until([&] { return beginning.IsDone() || DialogManager::Instance().DialogExists(); });
    if (!beginning.IsDone())
        throw PlayScript::Failure(fmt::format("a window keeps stage {} from beginning", stage));
    auto const begun = co_await beginning;
    if (!begun)
        throw PlayScript::Failure(fmt::format("stage {} did not begin: {}", stage, begun.error));
    if (auto const running = data::rt::LastStage::Get(); running && running->master.simulationId == 0)
    {
        auto const fighting = co_await Api<QuestApi>().BattleStart(1, 0, running->master.battleStageId);
        if (!fighting)
            throw PlayScript::Failure(fmt::format("no battle began: {}", fighting.error));
        co_return Battle::OpenBattle();
    }
    SceneManager::Open<SimulationSceneArgument>();
    co_await UntilShown(Scenes::Simulation);
}

/// battles fight | ask | win lose retreat …
Task<> DecideBattles(PlayScript&, PlayScript::Words const& words)
{
    using Battle::StandIn;
    StandIn::isOn = words.size() > 1 && words[1] != "fight";
    StandIn::outcomes.clear();
    for (auto const& word : words)
        if (word == "win" || word == "lose" || word == "retreat")
            StandIn::outcomes.push_back(word == "win" ? ResultStatus::Win : word == "lose" ? ResultStatus::Lose : ResultStatus::Retreat);
    return {};
}

/// sample STAGE [KIND]
Task<> OpenSample(PlayScript&, PlayScript::Words words)
{
    Battle::SampleBattle::stage = NumberAt(words, 1, Battle::SampleBattle::stage);
    Battle::SampleBattle::kind = words.size() > 2 ? FindByName<QuestType>(words[2]) : QuestType{};
    SceneManager::Open<BattleSceneArgument>();
    co_await UntilShown(Scenes::Battle);
}

/// won COUNT
Task<> ShowWon(PlayScript&, PlayScript::Words const& words)
{
    auto& won = RuntimeData::Instance()->battleResultData.obtainItems;
    won.clear();
    auto const& items = Master::ItemMaster::GetAllRecords();
    for (int i = 0; i < NumberAt(words, 1, 10); ++i)
        won.emplace_back(ItemContainerType::Item, items[size_t(i) % items.size()]->id, 1);
    SceneManager::Open<ActionPartResultItemSceneArgument>();
    return UntilShown(Scenes::BattleResult_ActionPartResult_Item);
}

}

void AddQuestCommands()
{
    PlayScript::AddCommand("battles", DecideBattles);
    PlayScript::AddCommand("quest", BeginQuest);
    PlayScript::AddCommand("sample", OpenSample);
    PlayScript::AddCommand("won", ShowWon);
}

}
