#include "scenes/result/ItemResultScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/motion/Motion.h"
#include "app/scene/SceneManager.h"
#include "app/scene/UntilCalm.h"
#include "app/scene/argument/ActionPartResultPirotSceneArgument.h"
#include "app/scene/argument/GachaDirectionSceneArgument.h"
#include "app/sound/Sound.h"
#include "data/guide/Routes.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/runtime/RuntimeData.h"
#include "platform/Clock.h"
#include "platform/content/Template.h"
#include "platform/ui/CanvasGroup.h"

namespace ziz {

CONTENT_COMPONENT(PrizeIcon)
CONTENT_COMPONENT(TargetItemView)
CONTENT_COMPONENT(ItemResultView)

namespace {

constexpr size_t Rows = 4, Columns = 7, PageSize = Rows * Columns;

/// The same show as after a draw. Ends when the player comes back from it.
Task<> ShowNewPilot(int characterId)
{
    if (!Modules::Scene::IsRegistered(Scenes::Gacha_GachaDirection))
        co_return;
    Completion<> left;
    GachaDirectionSceneArgument argument;
    argument.transitionType = 1;
    argument.characterMasterId = characterId;
    argument.onLeaveCallback = [left] { left.Set(); };
    SceneManager::OpenAbove(argument);
    std::function<bool()> const isOver = [left] {
        auto const& scenes = SceneManager::Instance();
        return left.IsSet() || (!scenes.IsTransition() && !scenes.IsSceneLoaded(Scenes::Gacha_GachaDirection));
    };
    co_await Until(isOver);
    co_await UntilCalm();
}

}

void PrizeIcon::Show(Prize const* wanted)
{
    prize = wanted;
    item->SetActive(false);
    recycled->SetActive(false);
    eventPointRate->SetActive(false);
    m_SSREffect->SetActive(false);
    if (prize)
        item->Show(prize->item);
}

void PrizeIcon::Reveal(bool isAtOnce)
{
    item->SetActive(true);
    eventPointRate->SetActive(prize->eventBonus > 0);
    eventPointRate->GetInChildren<Text>(true)->SetText(fmt::format("+{}%", prize->eventBonus));
    bool const isSSR = ItemIcon::RarityOf(prize->item) == Rarity::SSR;
    m_SSREffect->SetActive(isSSR);
    StartRoutine(Appear(isSSR ? "ResultItemAppear_SSR" : "ResultItemAppear", isAtOnce)).Forget();
}

Task<> PrizeIcon::Appear(std::string state, bool isAtOnce)
{
    constexpr float untilRecycled = 0.5f;
    float const from = isAtOnce ? 1 : 0;
    co_await m_AnimationPlayer->Play(std::move(state), from);
    if (!prize->item.isRecycled)
        co_return;
    if (!isAtOnce)
        co_await Seconds(untilRecycled);
    recycled->SetActive(true);
    co_await m_AnimationPlayer->Play("ResultItemRecycle", from);
}

void TargetItemView::Show()
{
    auto& runtime = *RuntimeData::Instance();
    auto const chosen = runtime.targetItem.Get();
    auto const held = runtime.itemData.getItemNum(chosen.itemId);
    bool const isWanted = chosen.Item() && chosen.amount > 0 && runtime.itemData.GetItem(chosen.itemId);  // not before he has had the first
    bool const canBeHad = isWanted && !RoutesTo(chosen).empty();
    SetActive(canBeHad);
    if (isWanted && !canBeHad)
        runtime.targetItem.Reset();
    if (!canBeHad)
        return;
    item->Show({chosen.itemType, chosen.itemId, 1});
    itemName->SetText(chosen.Name());
    m_ItemNumText->SetText(std::to_string(held));
    wanted->SetText(fmt::format("/{}", chosen.amount));
    Motion::Fill(*fill, std::min(float(held) / float(chosen.amount), 1.0f));
    if (held >= chosen.amount)
        runtime.targetItem.Reset();  // shown one last time
}

void ItemResultView::Prepare(std::vector<Prize> won, bool isAtOnce)
{
    prizes = std::move(won);
    isHurried = isAtOnce;
    // Whole columns, and no fewer than there is room for.
    size_t const places = std::max((prizes.size() + Rows - 1) / Rows * Rows, PageSize);
    items->Show(std::views::iota(size_t(0), places), [this](PrizeIcon& icon, size_t i) { icon.Show(i < prizes.size() ? &prizes[i] : nullptr); });
    scroll->SetActive(!prizes.empty());
    nothing->SetActive(prizes.empty());
    target->Show();
    m_NextButton->SetText(prizes.empty() ? "次へ" : "全部見る");
    m_NextButton->onClick.Subscribe(*this, [this] { GoOn(); });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::LastResort, [] { return true; });  // there is no way back from here
}

void ItemResultView::Enter()
{
    autoPlay->Continue();
    if (!revealing)
        revealing = Reveal().EndWith(Token());
    if (AutoPlayCover::IsOn())
        StartRoutine(GoOnByItself()).Forget();
}

Task<> ItemResultView::Reveal()
{
    constexpr int Se_Item = 6711;
    constexpr float each = 0.3f, pageEnd = 0.5f, hurried = 0.2f;
    co_await UntilCalm();
    bool wasHurried = false;
    for (size_t i = 0; i < prizes.size(); ++i)
    {
        // The help comes by itself the first time.
        co_await Until([this] { return IsActiveAndEnabled() && !SceneManager::Instance().IsTransition(); });
        if (!isHurried || !std::exchange(wasHurried, isHurried))
            Sound::Se(Se_Item);
        ScrollTo(i);
        items->Rows()[i]->Reveal(isHurried);
        if (prizes[i].isNewPilot)
            co_await ShowNewPilot(prizes[i].item.itemId);
        for (float waited = 0; waited < ((i + 1) % PageSize ? each : pageEnd) && !isHurried; waited += float(GetClock().delta))
            co_await NextFrame();
    }
    if (wasHurried)
        co_await Seconds(hurried);
    scroll->Object().Get<CanvasGroup>()->blocksTouches = true;
    m_NextButton->SetText("次へ");
}

/// The last column that is shown stands at the right.
void ItemResultView::ScrollTo(size_t prize)
{
    size_t const columns = items->Rows().size() / Rows, column = prize / Rows;
    if (columns > Columns && column >= Columns)
        scroll->SetHorizontalPosition(float(column + 1 - Columns) / float(columns - Columns));
}

void ItemResultView::GoOn()
{
    if (prizes.empty() || revealing.IsDone())
        onNext.Send();
    else
        isHurried = true;
}

Task<> ItemResultView::GoOnByItself()
{
    constexpr float interval = 4;
    while (AutoPlayCover::IsOn())
    {
        co_await Seconds(interval);
        if (AutoPlayCover::IsOn())
            GoOn();
    }
}

Task<> ItemResultScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    bool const isRepeat = Argument().isBackgroundRepeatResult;
    auto const& runtime = *RuntimeData::Instance();
    auto const& result = isRepeat ? runtime.backgroundRepeatData.result : runtime.battleResultData;

    view = LoadTemplate<ItemResultView>("result/Items", Object());
    view->Prepare(PrizesOf(result, isRepeat), isRepeat);
    view->onNext.Subscribe(*this, [isRepeat] {
        ActionPartResultPirotSceneArgument next;
        next.isBackgroundRepeatResult = isRepeat;
        SceneManager::Open(next);
    });
    co_return;
}

}
