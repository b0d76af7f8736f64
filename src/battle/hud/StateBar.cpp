#include "battle/hud/StateBar.h"

#include "battle/hud/GateMarker.h"
#include "platform/content/Tween.h"
#include "platform/ui/CanvasGroup.h"

namespace ziz::Battle {

CONTENT_COMPONENT(StateBar)

namespace {

std::string TitleOf(BattleStateBarType type)
{
    switch (type)
    {
    case BattleStateBarType::Start: return "戦闘開始";
    case BattleStateBarType::Finish:
    case BattleStateBarType::Clear: return "戦闘終了";
    case BattleStateBarType::Failed: return "作戦失敗";
    case BattleStateBarType::Retreat: return "撤退";
    default: return "";
    }
}

}

/// What has to be done, or why it is over.
std::string StateBar::Reason(BattleStateBarType type) const
{
    bool const isSurvival = battle->setup.stage.victryCondisionType == BattleConditionType::Survive;
    bool const isDefense = battle->setup.defense != nullptr;
    switch (type)
    {
    case BattleStateBarType::Start: return battle->setup.IsMockBattle() ? "部隊の力を試す" : isDefense ? "防衛拠点を守る" : isSurvival ? "時間まで生き残る" : "敵を全滅させる";
    case BattleStateBarType::Finish:
    case BattleStateBarType::Clear: return isDefense ? "防衛拠点を守りきった" : isSurvival ? "時間まで生き残った" : "敵を全滅させた";
    case BattleStateBarType::Retreat: return "部隊が戻ります";
    default: break;
    }
    auto const* gate = FindGate(*battle->units);
    bool const isTimeOver = battle->time.UseTimeCount() && battle->time.RemainTime() <= 0;
    return gate && gate->IsDead() ? "防衛拠点を失った" : isTimeOver ? "時間切れ" : "部隊が全滅した";
}

Task<> StateBar::Play(BattleStateBarType type)
{
    if (type == BattleStateBarType::None)
        co_return;
    constexpr float before = 0.8f, after = 1;
    constexpr float clear = 0.62f, dense = 0.93f;  // the fight goes on behind its beginning
    bool const isLost = type == BattleStateBarType::Failed || type == BattleStateBarType::Retreat;
    bool const isEnd = type != BattleStateBarType::Start && type != BattleStateBarType::Retreat;
    isPlaying = true;
    band->Get<Image>()->SetAlpha(type == BattleStateBarType::Start ? clear : dense);
    small->SetText(Reason(type));
    large->SetText(TitleOf(type));
    small->SetColor(*ParseColor(isLost ? "loss" : "lamp"));
    for (auto const& line : lines)
        line->SetColor(*ParseColor(isLost ? "loss" : "lamp"));

    if (isEnd)
        co_await RealSeconds(before);
    co_await ShowBand();
    if (isEnd)
        co_await RealSeconds(after);
    isPlaying = false;
}

Task<> StateBar::ShowBand()
{
    constexpr float enter = 0.25f, stay = 1.2f, leave = 0.25f;
    auto& group = band->GetOrAdd<CanvasGroup>();
    auto& word = large->rect;
    band->SetActive(true);
    TweenValue(word, 1.25f, 1, enter * 2, [&word](float zoom) { word.zoom = zoom; }, {.ease = Ease::OutCubic, .unscaled = true});
    auto appear = TweenValue(group, 0, 1, enter, [&group](float alpha) { group.alpha = alpha; }, {.unscaled = true});
    co_await appear;
    co_await RealSeconds(stay);
    auto vanish = TweenValue(group, 1, 0, leave, [&group](float alpha) { group.alpha = alpha; }, {.unscaled = true});
    co_await vanish;
    band->SetActive(false);
}

}
