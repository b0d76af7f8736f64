// Begins quests and decides battles.
#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/ActionPartResultItemSceneArgument.h"
#include "app/scene/argument/BattleSceneArgument.h"
#include "app/window/DialogManager.h"
#include "battle/OpenBattle.h"
#include "data/quest/BattleData.h"
#include "data/quest/BattleResultData.h"
#include "data/quest/BossRushData.h"
#include "data/quest/EventData.h"
#include "data/quest/NextSortie.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/QuestCourse.h"
#include "data/runtime/FollowUser.h"
#include "data/runtime/RuntimeData.h"
#include "devkit/play/ConnectionCommands.h"
#include "devkit/play/FormationCommands.h"
#include "devkit/play/PlayCommands.h"
#include "devkit/play/ScreenCommands.h"
#include "scenes/BeginQuest.h"
#include "scenes/quest/Sortie.h"

namespace ziz::devkit {

namespace {

using data::rt::ResultStatus;

/// The stories before a stage of an event are over at once.
Task<> ClearStories(int stage)
{
    auto& runtime = *RuntimeData::Instance();
    auto const event = runtime.eventGroupData.GetEventData(Master::OrDefault(Master::EventQuestStageMaster::GetById(stage)).eventId);
    if (!event)
        throw PlayScript::Failure(fmt::format("no event with stage {} runs", stage));
    runtime.candidateEventId = event->id();
    for (auto const& each : event->stages)
        if (each->master.isStory && each->isOpen() && !each->cleared() && each->questId() != stage)
        {
            co_await Api<QuestApi>().EventStoryQuestStart(each->questId());
            co_await Api<QuestApi>().EventStoryQuestEnd();
        }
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
    auto const type = Take(words, "event") ? QuestType::Event : Take(words, "rush") ? QuestType::Bossrush : QuestType::Main;
    int const stage = NumberAt(words, 1, 1), squad = NumberAt(words, 2, 1);
    auto const sortie = NextSortie::Open(type, stage);
    if (auto const lender = isWithFriend ? Lender() : nullptr)
        sortie->Borrow(squad, data::rt::Group::Size, LocalOrgOf(lender->unit), lender->IsMutual());
    if (type == QuestType::Event)
        co_await ClearStories(stage);
    if (auto const rush = type == QuestType::Bossrush ? RuntimeData::Instance()->bossRushGroupData.GetBossRushQuestData(stage) : nullptr)
        rush->Level = 60;
    data::rt::OrganizeInfo::SetSortie(squad, NumberAt(words, 3, 0));
    auto const beginning = ziz::BeginQuest(type, stage);
    bool const hasMap = data::rt::HasMap(type, stage);
    if (!hasMap && data::rt::OnlyBattleOf(type, stage) == 0)
        co_return;  // the script goes on while the story is told
    co_await Until([&] { return beginning.IsDone() || (DialogManager::Instance().DialogExists() && !IsConnectionLost()); });
    if (!beginning.IsDone())
        throw PlayScript::Failure(fmt::format("a window keeps stage {} from beginning", stage));
    auto const begun = co_await beginning;
    if (!begun)
        throw PlayScript::Failure(fmt::format("stage {} did not begin: {}", stage, begun.error));
    if (hasMap)
        co_await UntilShown(Scenes::Simulation);
}

/// sortie KIND STAGE
Task<> ChooseSquads(PlayScript&, PlayScript::Words const& words)
{
    auto const type = words.size() > 2 ? FindByName<QuestType>(words[1]) : QuestType::None;
    if (type == QuestType::Event)
        co_await ClearStories(NumberAt(words, 2, 0));
    auto const stage = SortieStage::Find(type, NumberAt(words, 2, 0));
    if (!stage)
        throw PlayScript::Failure("there is no such stage today: sortie Event 1002");
    SortieTo(*stage).EndWith(SceneManager::Instance().Current()->Scene()->Token()).Forget();  // as from a button of the screen
}

/// battles fight | unseen | ask | win lose retreat …
Task<> DecideBattles(PlayScript&, PlayScript::Words const& words)
{
    using Battle::StandIn;
    auto const kind = WordOr(words, 1, "fight");
    StandIn::isOn = kind != "fight";
    StandIn::areFought = kind == "unseen";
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

/// won COUNT [PILOT], who is new
Task<> ShowWon(PlayScript&, PlayScript::Words const& words)
{
    auto& won = RuntimeData::Instance()->battleResultData.obtainItems;
    won.clear();
    auto const& items = Master::ItemMaster::GetAllRecords();
    for (int i = 0; i < NumberAt(words, 1, 10); ++i)
        won.emplace_back(ItemContainerType::Item, items[size_t(i) % items.size()]->id, 1);
    auto& pilots = RuntimeData::Instance()->battleResultData.obtainCharacters;
    pilots.clear();
    if (int const characterId = NumberAt(words, 2, 0); characterId > 0)
    {
        won.emplace_back(ItemContainerType::Character, characterId, 1);
        auto const pilot = std::make_shared<data::user::UserGachaResultItem>();
        pilot->characterId = characterId;
        pilot->isNew = true;
        pilots.push_back(pilot);
    }
    SceneManager::Open<ActionPartResultItemSceneArgument>();
    return UntilShown(Scenes::BattleResult_ActionPartResult_Item);
}

}

static PlayScript::Family const family([] {
    PlayScript::AddCommand("battles", DecideBattles);
    PlayScript::AddCommand("quest", Opens(BeginQuest));
    PlayScript::AddCommand("sample", Opens(OpenSample));
    PlayScript::AddCommand("sortie", Opens(ChooseSquads));
    PlayScript::AddCommand("won", Opens(ShowWon));
});

}
