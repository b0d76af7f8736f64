#include "devkit/play/QuestCommands.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/ActionPartResultItemSceneArgument.h"
#include "app/scene/argument/SimulationSceneArgument.h"
#include "battle/OpenBattle.h"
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

/// quest STAGE [SQUAD [SQUAD]] [friend]
Task<> BeginQuest(PlayScript&, PlayScript::Words words)
{
    if (words.back() == "friend")
    {
        words.pop_back();
        Borrow(NumberAt(words, 2, 1));
    }
    int const stage = NumberAt(words, 1, 1);
    data::rt::OrganizeInfo::SetSortie(NumberAt(words, 2, 1), NumberAt(words, 3, 0));
    auto const begun = co_await Api<QuestApi>().MainQuestStart(stage);
    if (!begun)
        throw PlayScript::Failure(fmt::format("stage {} did not begin: {}", stage, begun.error));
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
    PlayScript::AddCommand("won", ShowWon);
}

}
