#include "scenes/simulation/RepeatControls.h"

#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/local/UserIngameData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "ui/HangarFull.h"

namespace ziz {

CONTENT_COMPONENT(RepeatControls)

using data::rt::BackgroundRepeatState;

namespace {

std::string BackgroundNote()
{
    return fmt::format("【注意】\nクエストの戦闘を全て行い、勝利した後から実行されます。\n"
                       "クエストのクリア時間分を最大{}回バックグラウンドでプレイします。\n\n※詳細はヘルプをご確認ください", RepeatPlay::Max());
}

/// Empty if the server may repeat the stage.
std::string ObstacleToBackground(data::rt::LastStage const& stage)
{
    auto const quest = LocalDataModel::Get<LocalData::UserIngameData>();
    if (quest->Running().isTakenUp)
        return "中断が行われた戦闘では、\nバックグラウンド周回を実行できません。";
    auto const reason = RepeatPlay::WhyNot(stage.questType, stage.master.id);
    if (reason == RepeatStop::UseMercenary)
        return quest->IsQuestRunning() ? "部隊に傭兵が編成されているので、\nバックグラウンド周回を実行できません。"
                                       : "部隊に傭兵が参加しているので、\nバックグラウンド周回できません。";
    if (reason == RepeatStop::NotCompleteEvaluation)
        return "★★★でクリアすると\nバックグラウンド周回が解放されます。";
    return {};
}

Task<> Tell(RepeatStop reason)
{
    if (reason == RepeatStop::WeaponOver)
        co_return co_await TellRepeatsNeedRoom();
    auto const notice = RepeatPlay::Notice(reason);
    co_await DialogManager::Open<AttentionMessageType1Window>(notice);
}

}

Task<> EndRepeats(RepeatStop reason)
{
    RuntimeData::Instance()->sortieSession.StopRepeats();
    return Tell(reason);
}

Task<> EndBackgroundRepeat()
{
    RuntimeData::Instance()->backgroundRepeatData.Clear();
    std::string const notice = "バトルに敗北したので\nバックグラウンド周回を終了します。";
    co_await DialogManager::Open<AttentionMessageType1Window>(notice);
}

void RepeatControls::Prepare(data::rt::LastStage const& wanted, RepeatPlay& again, BackgroundRepeatState& inBackground)
{
    stage.emplace(wanted);
    repeat = &again;
    background = &inBackground;
    wasOn = repeat->IsOn();
    m_RepeatButton->onClick.Subscribe(*this, [this] { SwitchRepeat().EndWith(Token()).Forget(); });
    m_BackgroundRepeatToggle->onValueChanged.Subscribe(*this, [this](bool isOn) {
        if (isOn)
            return BeginBackground().EndWith(Token()).Forget();
        *background = BackgroundRepeatState::None;
        onChanged.Send();
    });
    Show();
}

void RepeatControls::Show()
{
    ShowRepeat();
    m_BackgroundRepeatToggle->SetIsOnWithoutNotify(*background != BackgroundRepeatState::None);
}

/// The sign on the button jumps up or ducks as it is switched.
void RepeatControls::ShowRepeat()
{
    constexpr float seconds = 0.3f, jump = 1.5f, duck = 0.6f;
    bool const isOn = repeat->IsOn();
    auto& icon = *m_RepeatButton->Object().FindDeep("icon")->Get<Image>();
    icon.SetColor(ParseColor(isOn ? "lamp" : "sand").value());
    repeatState->SetText(fmt::format("{} {}/{}", isOn ? "ON" : "OFF", repeat->Count(), RepeatPlay::Max()));
    if (std::exchange(wasOn, isOn) != isOn)
        TweenValue(icon, isOn ? jump : duck, 1, seconds, [&icon](float zoom) { icon.rect.zoom = zoom; }, {.ease = Ease::OutBack, .unscaled = true});
}

Task<> RepeatControls::Refuse(RepeatStop reason)
{
    Show();
    if (reason == RepeatStop::EventEnd && onEventOver.HasSubscribers())
        onEventOver.Send();
    else
        co_await Tell(reason);
}

Task<> RepeatControls::SwitchRepeat()
{
    auto reason = RepeatStop::None;
    if (repeat->IsOn())
        repeat->Stop();
    else
        reason = repeat->Start(stage->questType, stage->master.id);
    if (reason != RepeatStop::None)
        co_return co_await Refuse(reason);
    Show();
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
    if (auto const reason = repeat->IsOn() ? RepeatStop::None : repeat->Start(stage->questType, stage->master.id); reason != RepeatStop::None)
        co_return co_await Refuse(reason);
    *background = BackgroundRepeatState::FirstLoop;
    Show();
    onChanged.Send();
    auto const note = BackgroundNote();
    co_await DialogManager::Open<ConfirmWindowOk>(note);
}

}
