#include "scenes/repeat/BackgroundRepeatScene.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/motion/Motion.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/ActionPartResultItemSceneArgument.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/pictures/PicturePaths.h"
#include "data/quest/SortieData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "platform/content/Template.h"
#include "scenes/result/QuestRoutes.h"
#include "ui/kit/Marks.h"
#include "utility/Time.h"

namespace ziz {

namespace {

using data::rt::BackgroundRepeatData;
using data::rt::BackgroundRepeatState;

BackgroundRepeatData& Run()
{
    return RuntimeData::Instance()->backgroundRepeatData;
}

std::string WhyOver()
{
    return Run().state == BackgroundRepeatState::RepeatEnd ? "周回可能数の上限に達したため\nバックグラウンド周回を終了します。"
                                                           : "メンテナンスもしくはイベント期間終了により\nバックグラウンド周回を終了します。";
}

/// The server is asked only when it must have something new to tell.
bool HasNews(BackgroundRepeatData const& run)
{
    auto const now = ServerClock::NetworkTime();
    return now >= run.endTime || (run.clearTime > 0 && run.currentCount < (now - run.startTime) / run.clearTime);
}

}

void BackgroundRepeatView::OnWake()
{
    exitButton->onClick.Subscribe(*this, [this] {
        isLeaving = true;
        exitButton->SetInteractable(false);
    });
    ShowSquads();
}

void BackgroundRepeatView::ShowSquads()
{
    auto place = fighter.begin();
    for (auto const& group : RuntimeData::Instance()->sortieData.Groups)
        for (auto const& unit : group->Units)
            if (auto const pilot = unit.Character(); pilot && place != fighter.end())
            {
                auto& shown = **place++;
                shown.FindDeep("line")->Get<Image>()->SetColor(Marks::LineColor(pilot->MasterRow().rarity));
                ExternalResources::Show(shown.FindDeep("icon")->Get<Image>(), PicturePaths::Pilot(pilot->MasterRow(), PilotPicture::IconS)).Forget();
            }
    for (; place != fighter.end(); ++place)
        (*place)->SetActive(false);
}

void BackgroundRepeatView::Show()
{
    auto const& run = Run();
    auto const left = std::max<int64_t>(run.endTime - ServerClock::NetworkTime(), 0);
    remainingTimeText->SetText(CountdownText(std::chrono::seconds(left)));
    clearTimeText->SetText(fmt::format("{:02}:{:02}", run.clearTime / 60, run.clearTime % 60));
    playedText->SetText(fmt::to_string(run.currentCount));
    mostText->SetText(fmt::format("/ {}", run.maxCount));
    fill->SetFillAmount(run.maxCount > 0 ? std::min(float(run.currentCount) / float(run.maxCount), 1.f) : 0);
    autoMarchObject->SetActive(left > 0 && run.state == BackgroundRepeatState::RepeatStart);
}

Task<> BackgroundRepeatView::Follow()
{
    co_await Watch();
    Show();
    if (!isLeaving)
        co_await DialogManager::Open<AttentionMessageType1Window>(WhyOver());
    else
        co_await SayGoodbye();
    auto const finished = co_await Api<QuestApi>().QuestBgFinish();
    SceneManager::Instance().ClearTransitionHistory();
    if (!finished)
    {
        Run().Clear();  // what the server still has of it comes back with the next login
        co_return SceneManager::Open<HomeSceneArgument>();
    }
    if (Run().userCharacterList.empty())  // it ended before its first play
    {
        Run().Clear();
        co_return LeaveQuest();
    }
    // Nobody may have been there: what was won waits for the player.
    RuntimeData::Instance()->sortieSession.StopRepeats();
    ActionPartResultItemSceneArgument results;
    results.isBackgroundRepeatResult = true;
    SceneManager::Open(std::move(results), true);
}

Task<> BackgroundRepeatView::SayGoodbye()
{
    constexpr float fade = 0.25f, shown = 1, pause = 0.5f;
    Sound::Se(Modules::Cue{"se/battle/ui", "se_battle_ui_win"});
    co_await Motion::ShowFor(*ending, shown, fade);
    co_await RealSeconds(pause);
}

/// Until the server has ended the run, or the player wants to.
Task<> BackgroundRepeatView::Watch()
{
    constexpr double interval = 1;
    while (!isLeaving && Run().state == BackgroundRepeatState::RepeatStart)
    {
        Show();
        if (HasNews(Run()))
            co_await Api<QuestApi>().QuestBgInfo();
        double const next = GetClock().unscaledTime + interval;
        co_await Until([&] { return isLeaving || GetClock().unscaledTime >= next; });
    }
}

Task<> BackgroundRepeatScene::Prepare(bool)
{
    bool const isNew = Run().state == BackgroundRepeatState::FirstLoop;
    auto const asking = isNew ? Api<QuestApi>().QuestBgBegin() : Api<QuestApi>().QuestBgInfo();
    co_await asking;
    view = LoadTemplate<BackgroundRepeatView>("repeat/Repeat", Object());
    view->Show();
}

void BackgroundRepeatScene::Enter(bool)
{
    view->Follow().EndWith(view->Token()).Forget();
}

Task<> BackgroundRepeatScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
