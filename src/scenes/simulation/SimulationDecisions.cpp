// What the player decides in windows that hold the map: to fight, to borrow fuel, to give up.
#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/local/UserSortieLendingData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/result/QuestRoutes.h"
#include "scenes/simulation/SimulationView.h"
#include "ui/FollowOffer.h"

namespace ziz {

using namespace Simulation;

namespace {

constexpr int Se_Defeat = 6717, Se_Battle = 6709;
constexpr std::string_view RetreatQuestion = "本当に撤退しますか？\n\n<color=#ff6666>獲得したアイテムは撤退しても獲得できます</color>";

/// Counts one that holds the map.
class Hold
{
public:
    explicit Hold(int& windows) : windows(windows) { ++windows; }
    Hold(Hold const&) = delete;
    ~Hold() { --windows; }

private:
    int& windows;
};

}

Task<bool> SimulationView::Meet(Encounter encounter)
{
    for (;; isWary = true)
    {
        co_await Free();
        if (encounter.isOld || isWary || !m_SkipButton->IsOn())
        {
            if (IsAutomatic())
                SetAutoPlay(false);
            bool const isFighting = co_await ConfirmBattle(encounter);
            if (!isFighting)
                co_return false;
        }
        bool const isFuelled = co_await HasFuelFor(encounter.squad);
        if (!isFuelled)
            continue;

        Sound::Se(Se_Battle);
        auto const enemy = play->FindEnemy(encounter.enemy);
        auto const begun = co_await Api<QuestApi>().BattleStart(encounter.squad, encounter.enemy, enemy->group.battleStageId);
        if (begun)
            co_return true;
    }
}

Task<bool> SimulationView::ConfirmBattle(Encounter encounter)
{
    Hold const hold(windows);
    for (;;)
    {
        auto const answer = co_await DialogManager::Open<EnemySquadWindow>(play->FindEnemy(encounter.enemy), play->FindSquad(encounter.squad));
        if (answer == EnemySquadWindow::Fight)
            co_return true;
        if (answer != EnemySquadWindow::Retreat)
            continue;
        std::string const question(play->Squads().size() == 1 ? RetreatQuestion : "本当に部隊を退却させますか？");
        auto const isSure = co_await DialogManager::Open<AttentionMessageType2Window>(question);
        if (isSure == WindowResult::Ok)
            co_return false;
    }
}

/// Who lacks fuel may borrow it.
Task<bool> SimulationView::HasFuelFor(int number)
{
    if (RuntimeData::Instance()->userStatus.Stamina() >= play->FindSquad(number)->Stamina())
        co_return true;
    if (IsAutomatic())
        SetAutoPlay(false);
    Hold const hold(windows);
    if (RuntimeData::Instance()->sortieSession.repeat.IsOn())
    {
        co_await EndRepeats(RepeatStop::StaminaEmpty);
        frame->Show();
        co_return false;
    }
    std::string const question = "燃料が足りません。\n\n燃料を前借りしますか？";
    auto const answer = co_await DialogManager::Open<AttentionMessageType2Window>(question);
    co_return answer == WindowResult::Ok;
}

void SimulationView::TurnBack(bool isToHome)
{
    RuntimeData::Instance()->sortieSession.repeat.Stop();
    frame->Show();
    AskRetreat(isToHome).EndWith(Token()).Forget();
}

Task<> SimulationView::AskRetreat(bool isToHome)
{
    if (windows > 0)
        co_return;
    {
        Hold const hold(windows);
        std::string const question(RetreatQuestion);
        auto const answer = co_await DialogManager::Open<AttentionMessageType2Window>(question);
        if (answer != WindowResult::Ok)
            co_return;
    }
    course.Cancel();
    co_await Fail(isToHome);
}

Task<> SimulationView::ShowMission()
{
    if (windows > 0)
        co_return;
    std::optional<Hold> hold(windows);
    auto const answer = co_await DialogManager::Open<MissionInfoWindow>(*stage);
    hold.reset();
    if (answer == WindowResult::Ignore)
        co_await AskRetreat(false);
}

Task<> SimulationView::Fail(bool isToHome)
{
    constexpr float shown = 2;
    ++windows;
    if (IsAutomatic())
        SetAutoPlay(false);
    Sound::Se(Se_Defeat);
    co_await ShowBand(band, "mission failed", "作戦が失敗しました。部隊を撤退させます。", shown);
    co_await EndQuest(isToHome);
}

/// It is over before the quest is.
Task<> SimulationView::LeaveEvent()
{
    if (windows > 0)
        co_return;
    ++windows;
    course.Cancel();
    co_await EndRepeats(RepeatStop::EventEnd);
    co_await EndQuest(true);
}

Task<> SimulationView::EndQuest(bool isToHome)
{
    auto const lender = LocalDataModel::Get<LocalData::UserSortieLendingData>()->userInfo;  // until the quest ends
    co_await Api<QuestApi>().QuestEnd();
    if (RuntimeData::Instance()->backgroundRepeatData.IsBackgroundRepeat())
        co_await EndBackgroundRepeat();
    co_await OfferFollow(lender);
    LeaveQuest(isToHome);
}

}
