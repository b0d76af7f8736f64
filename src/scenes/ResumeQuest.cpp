#include "scenes/ResumeQuest.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/Announcements.h"
#include "app/scene/SceneManager.h"
#include "app/scene/UntilCalm.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/local/UserIngameData.h"
#include "data/quest/HiveData.h"
#include "data/quest/NextSortie.h"
#include "data/quest/QuestCourse.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/BeginQuest.h"
#include "scenes/quest/TicketWindows.h"

namespace ziz {

namespace {

constexpr auto Question = "中断中のクエストがあります。\n再開しなかった場合、中断中のクエストは\n破棄され、再開できなくなります。\n中断中のクエストを再開しますか？";

std::shared_ptr<LocalData::UserIngameData> Record() { return LocalDataModel::Get<LocalData::UserIngameData>(); }

Task<> Resume()
{
    Record()->TakeUp();
    Record()->Save();
    NextSortie::HandOver(Record()->Running().type, Record()->Running().stageId);
    RuntimeData::Instance()->hiveData.isReturnBattle = Record()->Running().type == QuestType::Hive;
    co_await EnterQuest();
}

/// The next screen where the player can spare a look.
Task<> NextCalmScreen()
{
    co_await Until([] { return SceneManager::Instance().IsTransition(); });
    co_await UntilCalm();
    co_await Until(&Announcements::MayInterrupt);
}

/// A battle that has begun counts as lost. Who is on his way elsewhere hears there of the tickets that he gets back.
Task<> GiveUp(bool isLeaving)
{
    auto const quest = Record()->Running();
    auto const ended = co_await Api<QuestApi>().QuestEnd();
    if (!ended || quest.type != QuestType::Ticket)
        co_return;
    if (isLeaving)
        ShowReturnedTickets(quest.stageId, NextCalmScreen()).Forget();
    else
        co_await ShowReturnedTickets(quest.stageId);
}

/// True once there is no such quest any more.
Task<bool> Ask(bool mayDecideLater, SEType sound = SEType::Warning)
{
    while (IsQuestInterrupted())
    {
        if (!data::rt::CanGoOn(Record()->Running().type, Record()->Running().stageId))
        {
            co_await Api<QuestApi>().QuestEnd();  // the server gives back what it has cost
            continue;
        }
        auto const answer = co_await DialogManager::Open<AttentionMessageType3Window>(Question, mayDecideLater, sound);
        if (answer == WindowResult::Ok)
            co_await Resume();
        if (answer != WindowResult::Cancel)
            co_return false;
        co_await GiveUp(mayDecideLater);
    }
    co_return true;
}

}

/// During the tutorial nobody is asked: it leads to the quest again.
bool IsQuestInterrupted()
{
    return Record()->IsQuestRunning() && TutorialManager::Instance().IsEnd();
}

Task<bool> MayLeaveInterruptedQuest() { return Ask(true); }

Task<> DecideOnInterruptedQuest(bool isHeard)
{
    auto const sound = isHeard ? SEType::Warning : SEType::None;
    co_await Ask(false, sound);
}

Task<> GoToQuests(std::function<void()> way)
{
    bool const isFree = co_await MayLeaveInterruptedQuest();
    if (isFree)
        way();
}

}
