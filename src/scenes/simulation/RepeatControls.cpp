#include "scenes/simulation/RepeatControls.h"

#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/local/UserIngameData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/simulation/AutoPlayCover.h"
#include "ui/HangarFull.h"

namespace ziz {

CONTENT_COMPONENT(RepeatControls)

namespace {

std::string BackgroundNote()
{
    return fmt::format("【注意】\nクエストの戦闘を全て行い、勝利した後から実行されます。\n"
                       "クエストのクリア時間分を最大{}回バックグラウンドでプレイします。\n\n※詳細はヘルプをご確認ください", RepeatPlay::Max());
}

RepeatPlay& Repeat() { return RuntimeData::Instance()->sortieSession.repeat; }
data::rt::BackgroundRepeatState& Background() { return RuntimeData::Instance()->backgroundRepeatData.state; }

/// Empty if the server may repeat the stage.
std::string ObstacleToBackground(data::rt::LastStage const& stage)
{
    if (LocalDataModel::Get<LocalData::UserIngameData>()->Running().isTakenUp)
        return "中断が行われた戦闘では、\nバックグラウンド周回を実行できません。";
    auto const reason = RepeatPlay::WhyNot(stage.questType, stage.master.id);
    if (reason == RepeatStop::UseMercenary)
        return "部隊に傭兵が編成されているので、\nバックグラウンド周回を実行できません。";
    if (reason == RepeatStop::NotCompleteEvaluation)
        return "★★★でクリアすると\nバックグラウンド周回が解放されます。";
    return {};
}

}

Task<> EndRepeats(RepeatStop reason)
{
    Repeat().Stop();
    AutoPlayCover::Switch(false);
    if (reason == RepeatStop::WeaponOver)
        co_return co_await TellRepeatsNeedRoom();
    auto const notice = RepeatPlay::Notice(reason);
    co_await DialogManager::Open<AttentionMessageType1Window>(notice);
}

Task<> EndBackgroundRepeat()
{
    RuntimeData::Instance()->backgroundRepeatData.Clear();
    std::string const notice = "バトルに敗北したので\nバックグラウンド周回を終了します。";
    co_await DialogManager::Open<AttentionMessageType1Window>(notice);
}

void RepeatControls::Prepare(data::rt::LastStage const& running)
{
    stage.emplace(running);
    m_RepeatButton->onClick.Subscribe(*this, [this] { SwitchRepeat().EndWith(Token()).Forget(); });
    m_BackgroundRepeatToggle->onValueChanged.Subscribe(*this, [this](bool isOn) {
        if (isOn)
            BeginBackground().EndWith(Token()).Forget();
        else
            Background() = data::rt::BackgroundRepeatState::None;
    });
    Show();
}

void RepeatControls::Show()
{
    auto const& repeat = Repeat();
    m_RepeatButton->Object().FindDeep("icon")->Get<Image>()->SetColor(ParseColor(repeat.IsOn() ? "lamp" : "sand").value());
    repeatCount->SetActive(repeat.IsOn());
    repeatCount->GetInChildren<Text>(true)->SetText(std::to_string(repeat.Count()));
    m_BackgroundRepeatToggle->SetIsOnWithoutNotify(Background() != data::rt::BackgroundRepeatState::None);
}

Task<> RepeatControls::SwitchRepeat()
{
    auto reason = RepeatStop::None;
    if (Repeat().IsOn())
        Repeat().Stop();
    else
        reason = Repeat().Start(stage->questType, stage->master.id);
    Show();
    if (reason != RepeatStop::None)
        co_await EndRepeats(reason);
}

Task<> RepeatControls::BeginBackground()
{
    auto const obstacle = ObstacleToBackground(*stage);
    if (!obstacle.empty())
    {
        Show();
        co_await DialogManager::Open<AttentionMessageType1Window>(obstacle);
        co_return;
    }
    Background() = data::rt::BackgroundRepeatState::FirstLoop;
    if (!Repeat().IsOn())
        Repeat().Start(stage->questType, stage->master.id);
    Show();
    auto const note = BackgroundNote();
    co_await DialogManager::Open<ConfirmWindowOk>(note);
}

}
