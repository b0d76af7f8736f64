#include "scenes/quest/Sortie.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/FollowFollowerSortieSceneArgument.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/HiveData.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SortieSession.h"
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
#include "scenes/simulation/AutoPlayCover.h"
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
Task<> EditSquad(SortieStage const& stage, SquadWish& wish)
{
    OrganizeSceneArgument argument;
    argument.groupNumber = wish.edited;
    argument.sortieMode = SortieMode::Simulation;
    argument.questType = stage.type;
    argument.stageId = stage.id;
    argument.otherSquadNum = wish.squads.numbers[1 - wish.place];
    co_await VisitAbove(std::move(argument));
    if (int const edited = std::exchange(RuntimeData::Instance()->sortieSession.editedGroupNumber, 0); edited > 0)
        wish.squads.Put(wish.place, edited);
}

/// Another player's unit takes the last place of the squad.
Task<> BorrowUnit(int squad)
{
    auto const chosen = std::make_shared<std::shared_ptr<data::rt::FollowUser>>();
    FollowFollowerSortieSceneArgument argument;
    argument.onChosen = [chosen](std::shared_ptr<data::rt::FollowUser> user) { *chosen = std::move(user); };
    co_await VisitAbove(std::move(argument));
    if (auto const& lender = *chosen)
        data::rt::OrganizeInfo::SetLendingUnit(squad, data::rt::Group::Size, lender->unit.character->Id(),
                                               lender->unit.supportCharacter ? lender->unit.supportCharacter->Id() : 0, lender->unit.zur->Id(),
                                               lender->IsMutual());
}

void StopRepeats()
{
    RuntimeData::Instance()->sortieSession.repeat.Stop();
    RuntimeData::Instance()->backgroundRepeatData.state = data::rt::BackgroundRepeatState::None;
}

Task<> SendSquads(SortieStage const& stage)
{
    SquadWish wish{.squads = data::rt::SortieSquads::Last(stage.squadLimit)};
    for (;;)
    {
        Sound::Bgm(Sounds::Bgm_Organization);
        auto const answer = co_await DialogManager::Open<SquadSelectWindow>(stage, wish.squads);
        wish = answer.data;
        if (answer.code == WindowResult::Ok)
            break;
        if (answer.code != WindowResult::Transition)
        {
            StopRepeats();
            Sound::Bgm(Sounds::Bgm_Home);
            co_return data::rt::OrganizeInfo::ClearLendingUnit();
        }
        if (wish.edited > 0)
            co_await EditSquad(stage, wish);
        else
            co_await BorrowUnit(wish.squads.numbers[wish.place]);
    }
    data::rt::OrganizeInfo::SetSortie(wish.squads.numbers[0], wish.squads.numbers[1]);
    if (RuntimeData::Instance()->sortieSession.repeat.IsOn())
        AutoPlayCover::Switch(true);
    auto const begun = co_await BeginQuest(stage.type, stage.id);
    if (!begun)
        Sound::Bgm(Sounds::Bgm_Home);
}

}

Task<> SortieTo(SortieStage stage)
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
    data::rt::OrganizeInfo::ClearLendingUnit();
    co_await SendSquads(stage);
}

}
