#include "scenes/login_bonus/SlotScene.h"

#include "app/sound/Sound.h"
#include "data/TimeLeft.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/ItemContainer.h"
#include "data/user/UserData.h"
#include "platform/Clock.h"
#include "scenes/login_bonus/BonusLine.h"
#include "scenes/login_bonus/WayHome.h"
#include "utility/Random.h"

namespace ziz {

CONTENT_COMPONENT(SlotReel)
CONTENT_COMPONENT(SlotView)

namespace {

constexpr int TurningSound = 20574, StopSound = 20575, PrizeSound = 20576, JackpotSound = 20577, CoinsSound = 20578, PresentedSound = 7365;
constexpr double UntilStop = 0.2, UntilPrizes = 1, JackpotSeconds = 3;

data::rt::ItemContainer GoodsOn(Master::SlotReelRecord const& symbol) { return {symbol.objectType, symbol.objectId, symbol.objectValue}; }

std::string PictureOf(Master::SlotReelRecord const& symbol)
{
    return symbol.filePath.empty() ? PicturePaths::Icon(GoodsOn(symbol)) : fmt::format("Contents/Items/{}.png", symbol.filePath);
}

using SymbolOf = int Master::SlotLoginBonusResultRecord::*;
constexpr SymbolOf Symbols[] = {&Master::SlotLoginBonusResultRecord::slotReelId1, &Master::SlotLoginBonusResultRecord::slotReelId2,
                                &Master::SlotLoginBonusResultRecord::slotReelId3};

/// All on which one of the machine's drums may stop, each time in another order.
Master::SlotReelMaster::Rows DrumOf(int slotNo, SymbolOf symbolOf)
{
    Master::SlotReelMaster::Rows drum;
    for (auto const* outcome : Master::SlotLoginBonusResultMaster::GetBySlotNo(slotNo))
        if (auto const* symbol = Master::SlotReelMaster::GetById(outcome->*symbolOf))
            drum.push_back(symbol);
    std::ranges::shuffle(drum, RandomUtility::Generator());
    return drum;
}

}

Task<> SlotReel::Spin(Master::SlotReelMaster::Rows symbolsOnIt)
{
    drum = std::move(symbolsOnIt);
    pictures.clear();
    for (auto const* symbol : drum)
    {
        auto const picture = co_await ExternalResources::LoadAsset<Sprite>(PictureOf(*symbol));
        pictures.push_back(picture ? picture : Sprite::Missing());
    }
    lit->SetActive(false);
    won->SetActive(false);
    isStopped = false;
    since = GetClock().unscaledTime;
    isSpinning = !drum.empty();
}

/// Its symbols pass downward.
void SlotReel::OnUpdate()
{
    constexpr double symbolsPerSecond = 3000.0 / 304;
    if (isSpinning)
        Show(double(drum.size()) - std::fmod((GetClock().unscaledTime - since) * symbolsPerSecond, double(drum.size())));
}

void SlotReel::Show(double middle)
{
    constexpr float apart = 236, smallest = 0.65f, faintest = 0.35f;
    auto const nearest = size_t(std::lround(middle));
    for (size_t i = 0; i < symbols.size(); ++i)
    {
        float const place = 1 - float(i) + float(middle - double(nearest));
        float const nearness = 1 - std::min(std::abs(place), 1.0f);
        symbols[i]->SetSprite(pictures[(nearest + i + drum.size() - 1) % drum.size()]);
        symbols[i]->SetAlpha(std::lerp(faintest, 1.0f, nearness));
        symbols[i]->Object().transform.localScale = glm::vec3(std::lerp(smallest, 1.0f, nearness));
        symbols[i]->rect.SetAnchoredPosition({0, place * apart});
    }
}

void SlotReel::Stop(int symbolId)
{
    auto const found = std::ranges::find(drum, symbolId, &Master::SlotReelRecord::id);
    isSpinning = false;
    tapGuideObject->SetActive(false);
    if (found == drum.end())
        return;
    Show(double(found - drum.begin()));
    lit->SetActive(true);
    isStopped = true;
    wonPicture->SetSprite(pictures[size_t(found - drum.begin())]);
    wonAmount->SetText("×" + fmt::to_string((*found)->objectValue));
    Sound::Se(StopSound);
}

void SlotReel::Cheer()
{
    constexpr float beat = 0.25f, larger = 1.25f;
    TweenOptions const beating{.ease = Ease::OutQuad, .rounds = int(JackpotSeconds / beat), .isBackAndForth = true, .unscaled = true};
    ScaleTo(symbols[1]->Object(), glm::vec3(larger), beat, beating);
    FadeTo(*lit, 0.2f, beat, beating);
}

/// The sound is short: it begins anew as long as a drum turns.
void SlotView::OnUpdate()
{
    if (!turning && std::ranges::any_of(reels, [](auto const& reel) { return reel->IsSpinning(); }))
        turning = Sound::Se(TurningSound);
}

Task<> SlotView::Show(Master::SlotLoginBonusRecord const& slot)
{
    machine->SetActive(true);
    jackpot->SetActive(false);
    slotTitle->SetText(slot.slotTitle);
    endDateText->SetText(EndText(slot.EndDate()));
    if (auto const* pilot = Master::CharacterMaster::GetById(slot.characterId, 1))
        character->Stand(*pilot, {slot.characterPosition, slot.characterScale});
    for (size_t i = 0; i < std::min(reels.size(), std::size(Symbols)); ++i)
    {
        auto symbols = DrumOf(slot.slotNo, Symbols[i]);
        co_await reels[i]->Spin(std::move(symbols));
    }
    co_await ExternalResources::Show(backgroundImage, slot.background + ".png");
}

Task<> SlotView::StopReel(size_t number, int symbolId)
{
    co_await RealSeconds(UntilStop);
    reels[number]->Stop(symbolId);
    if (number + 1 < reels.size())
        reels[number + 1]->Guide();
    else if (turning)
        turning->Stop();
}

Task<> SlotView::Play(Master::SlotLoginBonusRecord const& slot, UserSlotLoginBonusResult const& result)
{
    character->Say(BonusLine(slot.entryMessage, slot.entryVoice));

    std::array const symbols{result.slotReelId1, result.slotReelId2, result.slotReelId3};
    reels.front()->Guide();
    for (size_t i = 0; i < std::min(reels.size(), symbols.size()); ++i)
    {
        co_await fullScreenButton->onClick.Next();
        StopReel(i, symbols[i]).EndWith(Token()).Forget();
    }
    co_await RealSeconds(UntilStop + UntilPrizes);
    Sound::Se(result.isJackpot ? JackpotSound : PrizeSound);
    for (auto const& reel : reels)
        reel->ShowPrize();
    if (result.isJackpot)
    {
        Sound::Se(CoinsSound);
        for (auto const& reel : reels)
            reel->Cheer();
        co_await RealSeconds(JackpotSeconds);
        data::rt::ItemContainer const prize{slot.jackpotObjectType, slot.jackpotObjectId, slot.jackpotObjectValue};
        machine->SetActive(false);
        jackpot->SetActive(true);
        Sound::Se(PresentedSound);
        ExternalResources::Show(getImage, PicturePaths::Icon(prize)).Forget();
        amountText->SetText("×" + fmt::to_string(prize.amount));
        character->Smile(true);
        character->Say(BonusLine(slot.jackpotMessage, slot.jackpotVoice));
    }
    co_await fullScreenButton->onClick.Next();
}

Task<> SlotScene::Prepare(bool)
{
    view = LoadTemplate<SlotView>("login_bonus/Slot", Object());
    LeadHomeByBackKey(*this);
    auto const& results = UserData::Instance()->userSlotLoginBonusResultData.data;
    result = results.empty() ? nullptr : results.front();
    slot = result ? Master::SlotLoginBonusMaster::GetById(result->id) : nullptr;
    if (slot)
        co_await view->Show(*slot);
}

Task<> SlotScene::Play()
{
    if (slot)
        co_await view->Play(*slot, *result);
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    if (Argument().received.empty())
        co_return SceneManager::Open<HomeSceneArgument>();
    LoginBonusSceneArgument sheets;
    sheets.viewMode = LoginBonusViewMode::RewardReceive;
    sheets.received = Argument().received;
    SceneManager::Open(std::move(sheets));
}

}
