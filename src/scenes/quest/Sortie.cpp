#include "scenes/quest/Sortie.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/FollowFollowerSortieSceneArgument.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/quest/HiveData.h"
#include "data/quest/NextSortie.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/StageTries.h"
#include "data/runtime/FollowUser.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/BeginQuest.h"
#include "scenes/ResumeQuest.h"
#include "scenes/VisitAbove.h"
#include "scenes/quest/SquadWindows.h"
#include "scenes/quest/StageWindows.h"
#include "scenes/quest/TicketWindows.h"
#include "scenes/quest/TowerPage.h"
#include "ui/HangarFull.h"

namespace ziz {

namespace {

/// Hard stages can be tried so often a day, and a little more for ingots.
Task<bool> HasTries(SortieStage const& stage)
{
    if (data::rt::TriesLeft(stage.type, stage.id).value_or(1) > 0)
        co_return true;
    if (stage.type == QuestType::Event)
        co_await WindowUtility::Tell("本日の挑戦回数を使い切りました。\n明日また挑戦できます。");
    else if (RuntimeData::Instance()->questMainData.purchasesLeft() > 0)
        co_await DialogManager::Open<ChallengePurchase>();
    else
    {
        std::string const notice = "<size=40>UPPER LIMIT</size>\n本日の購入制限に達しました。";
        co_await DialogManager::Open<MomentaryMessageWindow>(notice);
    }
    co_return false;
}

/// Floors that were cleared can be climbed again; the next one so often a day.
Task<bool> IsFloorOpen(SortieStage const& stage)
{
    auto const* floor = stage.type == QuestType::Hive ? Master::HiveStageMaster::GetById(stage.id) : nullptr;
    if (!floor)
        co_return true;
    bool const isToday = co_await IsStillTowerDay();
    if (!isToday)
        co_return false;
    auto const& hive = RuntimeData::Instance()->hiveData;
    std::string why;
    if (floor->stageNumber > hive.ReachedFloor(floor->hiveId))
        why = "ロックがかかっています。";
    else if (!stage.isCleared && hive.TriesLeft(floor->hiveId).value_or(1) == 0)
        why = "本日の解放上限に達しました。";
    if (!why.empty())
        co_await WindowUtility::Tell(why);
    co_return why.empty();
}

/// The squads are chosen, and the quest begun, on their own screen.
void OpenFormation(SortieStage const& stage)
{
    OrganizeSceneArgument argument;
    argument.sortieMode = SortieMode::Normal;
    argument.questType = stage.type;
    argument.stageId = stage.id;
    SceneManager::Open(std::move(argument));
}

/// The squad that the player comes back with takes the place of the one that he wanted to change.
Task<> EditSquad(SortieStage const& stage, NextSortie& sortie, SquadWish wish)
{
    auto const chosen = std::make_shared<int>();
    OrganizeSceneArgument argument;
    argument.groupNumber = wish.edited;
    argument.sortieMode = SortieMode::Simulation;
    argument.questType = stage.type;
    argument.stageId = stage.id;
    argument.otherSquadNum = sortie.Squads().numbers[1 - wish.place];
    argument.onChosen = [chosen](int squad) { *chosen = squad; };
    co_await VisitAbove(std::move(argument));
    auto squads = sortie.Squads();
    if (*chosen > 0)
        squads.Put(wish.place, *chosen);
    squads.ReleaseEmpty();
    sortie.Choose(squads);
}

/// Another player's unit takes the last place of the squad.
Task<> BorrowUnit(NextSortie& sortie, SquadWish wish)
{
    auto const chosen = std::make_shared<std::shared_ptr<data::rt::FollowUser>>();
    FollowFollowerSortieSceneArgument argument;
    argument.onChosen = [chosen](std::shared_ptr<data::rt::FollowUser> user) { *chosen = std::move(user); };
    co_await VisitAbove(std::move(argument));
    if (auto const& lender = *chosen)
        sortie.Borrow(sortie.Squads().numbers[wish.place], data::rt::Group::Size, LocalOrgOf(lender->unit), lender->IsMutual());
}

Task<> SendSquads(SortieStage const& stage, RepeatPlay repeat)
{
    co_await Api<SyncApi>().OrganizeInfo();
    auto const sortie = NextSortie::Open(stage.type, stage.id, data::rt::SortieSquads::Last(stage.squadLimit));
    sortie->repeat = repeat;
    for (bool isBack = false;; isBack = true)
    {
        Sound::Bgm(Sounds::Bgm_Organization);
        auto const answer = co_await DialogManager::Open<SquadSelectWindow>(stage, sortie, isBack);
        if (answer.code == WindowResult::Ok)
            break;
        if (answer.code != WindowResult::Transition)
        {
            Sound::Bgm(Sounds::Bgm_Home);
            co_return;
        }
        if (answer.data.edited > 0)
            co_await EditSquad(stage, *sortie, answer.data);
        else
            co_await BorrowUnit(*sortie, answer.data);
    }
    data::rt::OrganizeInfo::SetSortie(sortie->Squads().numbers[0], sortie->Squads().numbers[1]);
    auto const begun = co_await BeginQuest(stage.type, stage.id);
    if (!begun)
        Sound::Bgm(Sounds::Bgm_Home);
}

}

Task<> SortieTo(SortieStage stage, RepeatPlay repeat)
{
    bool const isFree = co_await MayLeaveInterruptedQuest();
    if (!isFree)
        co_return;
    bool const hasTries = co_await HasTries(stage);
    if (!hasTries)
        co_return;
    bool const isOpen = co_await IsFloorOpen(stage);
    if (!isOpen)
        co_return;
    if (stage.isOnlyStory)
    {
        co_await BeginQuest(stage.type, stage.id);
        co_return;
    }
    bool const isPaid = co_await HasTickets(stage);
    if (!isPaid)
        co_return;
    bool const hasRoom = co_await HasRoomInHangar();
    if (!hasRoom)
        co_return;
    if (stage.type == QuestType::Ticket || stage.type == QuestType::Material)
        co_return OpenFormation(stage);
    co_await SendSquads(stage, repeat);
}

}
