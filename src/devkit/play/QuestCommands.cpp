#include "devkit/play/QuestCommands.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/ActionPartResultItemSceneArgument.h"
#include "app/scene/argument/BattleSceneArgument.h"
#include "app/scene/argument/SimulationSceneArgument.h"
#include "app/window/DialogManager.h"
#include "battle/OpenBattle.h"
#include "data/quest/BattleData.h"
#include "data/quest/EventData.h"
#include "data/quest/LastStage.h"
#include "data/quest/OrganizeInfo.h"
#include "data/runtime/FollowUser.h"
#include "data/runtime/RuntimeData.h"
#include "devkit/play/FormationCommands.h"
#include "devkit/play/PlayScript.h"
#include "devkit/play/ScreenCommands.h"
#include "master/event/BossRush.h"

namespace ziz::devkit {

namespace {

using data::rt::ResultStatus;

int NumberAt(PlayScript::Words const& words, size_t place, int otherwise)
{
    return place < words.size() ? std::stoi(words[place]) : otherwise;
}

/// The lent unit takes the last place of the squad.
void Borrow(int squad)
{
    auto const lender = Lender();
    data::rt::OrganizeInfo::SetLendingUnit(squad, data::rt::Group::Size, lender->unit.character->Id(), 0, lender->unit.zur->Id(), lender->IsMutual());
}

/// Of the first that runs. Its stages that only tell a story are over at once.
Task<Result> BeginEvent(int stage)
{
    auto& api = Api<QuestApi>();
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

Task<Result> BeginRush(int quest)
{
    auto& runtime = *RuntimeData::Instance();
    runtime.candidateBossRushQuestId = quest;
    runtime.candidateBossRushId = Master::OrDefault(Master::BossrushQuestMaster::GetById(quest)).bossrushId;
    return Api<QuestApi>().BossRushBegin(quest);
}

/// 0 for a quest with a map.
int OnlyBattle(int quest, std::string_view kind)
{
    if (kind == "rush")
        return Master::OrDefault(Master::BossrushQuestMaster::GetById(quest)).battleStageId;
    auto const running = data::rt::LastStage::Get();
    return running && running->master.simulationId == 0 ? running->master.battleStageId : 0;
}

/// Takes the last word if it is this one.
bool Take(PlayScript::Words& words, std::string_view word)
{
    bool const isThere = words.back() == word;
    if (isThere)
        words.pop_back();
    return isThere;
}

/// quest STAGE [SQUAD [SQUAD]] [event | rush] [friend]
Task<> BeginQuest(PlayScript&, PlayScript::Words words)
{
    bool const isWithFriend = Take(words, "friend");
    std::string_view const kind = Take(words, "event") ? "event" : Take(words, "rush") ? "rush" : "main";
    int const stage = NumberAt(words, 1, 1), squad = NumberAt(words, 2, 1);
    if (isWithFriend)
        Borrow(squad);
    data::rt::OrganizeInfo::SetSortie(squad, NumberAt(words, 3, 0));
    auto const beginning = kind == "event" ? BeginEvent(stage) : kind == "rush" ? BeginRush(stage) : Api<QuestApi>().MainQuestStart(stage);
    co_await Until([&] { return beginning.IsDone() || DialogManager::Instance().DialogExists(); });
    if (!beginning.IsDone())
        throw PlayScript::Failure(fmt::format("a window keeps stage {} from beginning", stage));
    auto const begun = co_await beginning;
    if (!begun)
        throw PlayScript::Failure(fmt::format("stage {} did not begin: {}", stage, begun.error));
    if (int const battle = OnlyBattle(stage, kind))
    {
        auto const fighting = co_await Api<QuestApi>().BattleStart(1, 0, battle);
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
    auto& running = RuntimeData::Instance()->battleData;
    running.Clear();
    if (Battle::SampleBattle::kind == QuestType::Tutorial)
        running.SetTutorial(1, Battle::SampleBattle::stage);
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
    PlayScript::AddCommand("quest", Opens(BeginQuest));
    PlayScript::AddCommand("sample", Opens(OpenSample));
    PlayScript::AddCommand("won", Opens(ShowWon));
}

}
