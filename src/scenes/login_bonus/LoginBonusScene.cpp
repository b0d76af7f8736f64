#include "scenes/login_bonus/LoginBonusScene.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "app/backkey/BackKeyManager.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/sound/Sound.h"
#include "data/TimeLeft.h"
#include "scenes/login_bonus/BonusLine.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(LoginBonusView)

namespace {

constexpr size_t DaysOfWeek = 7;

}

void LoginBonusView::Open(std::vector<data::rt::LoginBonus> wanted, int first)
{
    bonuses = std::move(wanted);
    fullScreenButton->onClick.Subscribe(*this, [this] { GoOn(); });
    leftButton->onClick.Subscribe(*this, [this] { ShowSheet(sheet - 1); });
    rightButton->onClick.Subscribe(*this, [this] { ShowSheet(sheet + 1); });
    auto const found = std::ranges::find(bonuses, first, [](auto const& bonus) { return bonus.master.id; });
    ShowSheet(found == bonuses.end() ? 0 : int(found - bonuses.begin()));
}

void LoginBonusView::ShowSheet(int wanted)
{
    sheet = std::clamp(wanted, 0, int(bonuses.size()) - 1);
    auto const& bonus = bonuses[size_t(sheet)];
    bool const isMonthly = bonus.master.loginBonusType == LoginBonusType::Monthly;
    ExternalResources::Show(backgroundImage, bonus.master.background + ".png").Forget();
    bannerImage->SetActive(!bonus.master.banner.empty());
    if (!bonus.master.banner.empty())
        ExternalResources::Show(bannerImage, bonus.master.banner + ".png").Forget();
    monthText->SetText(bonus.master.banner.empty() ? bonus.master.title : "");
    subText->SetText(bonus.master.subTitle);
    endDateText->SetText(EndText(bonus.end));
    leftButton->SetActive(sheet > 0 && !bonus.isFromToday);
    rightButton->SetActive(sheet + 1 < int(bonuses.size()) && !bonus.isFromToday);

    auto const& days = bonus.rewards.size() > DaysOfWeek ? month : week;
    week->SetActive(days == week);
    month->SetActive(days == month);
    int const stamped = bonus.received - bonus.isFromToday;
    days->Show(bonus.rewards, [&](LoginDay& day, auto const* reward) { day.Show(*reward, reward->day <= stamped, reward == bonus.TodayReward()); });

    operatorPicture->SetActive(isMonthly);
    character->SetActive(!isMonthly);
    auto const* shown = bonus.isFromToday || !bonus.NextReward() ? bonus.TodayReward() : bonus.NextReward();
    if (auto const* pilot = shown && !isMonthly ? Master::CharacterMaster::GetById(shown->characterId, 1) : nullptr)
        character->Stand(*pilot, {shown->characterPosition, shown->characterScale});
    ShowPrize(shown, shown == bonus.TodayReward() ? "今日の品" : "明日の品");
    if (bonus.isFromToday)
        (handing = HandOver()).EndWith(Token()).Forget();
}

/// Each touch ends what is being shown, so nobody has to wait.
Task<> LoginBonusView::HandOver()
{
    constexpr double before = 0.5, look = 2.2;
    auto const& bonus = bonuses[size_t(sheet)];
    co_await RealSeconds(before);
    auto const& days = (bonus.rewards.size() > DaysOfWeek ? month : week)->Rows();
    if (size_t const today = size_t(bonus.received - 1); today < days.size())
        days[today]->Stamp();
    Sound::Se(7365);
    SayOf(bonus.TodayReward(), false);
    co_await RealSeconds(look);
    if (!bonus.NextReward())
        co_return;
    Sound::Se(7366);
    ShowPrize(bonus.NextReward(), "明日の品");
    SayOf(bonus.TodayReward(), true);  // whose row also announces tomorrow's
}

void LoginBonusView::SayOf(Master::LoginBonusRewardRecord const* reward, bool isNext)
{
    if (!reward || !character->IsActiveAndEnabled())
        return;
    character->Say(isNext ? BonusLine(reward->nextMessage, reward->nextVoice) : BonusLine(reward->receivedMessage, reward->receivedVoice));
}

void LoginBonusView::ShowPrize(Master::LoginBonusRewardRecord const* reward, std::string caption)
{
    prize->SetActive(reward != nullptr);
    if (!reward)
        return;
    data::rt::ItemContainer const goods{reward->itemType, reward->itemId, reward->amount};
    rewardTitleText->SetText(std::move(caption));
    rewardNameText->SetText(goods.Name());
    rewardAmountText->SetText("×" + GroupDigits(reward->amount));
    rewardIcon->Show({reward->itemType, reward->itemId, 1});
}

void LoginBonusView::GoOn()
{
    handing.Cancel();
    bool const isLast = sheet + 1 >= int(bonuses.size());
    if (isLast || !bonuses[size_t(sheet)].isFromToday)
        return onClose.Send();
    ShowSheet(sheet + 1);
}

Task<> LoginBonusScene::Prepare(bool)
{
    if (Argument().viewMode != LoginBonusViewMode::RewardReceive)
    {
        auto const reply = co_await Api<ItemApi>().LoginBonus();
        if (reply)
            Argument().received = reply->loginBonusResults;  // a new day may have begun
    }
    auto bonuses = Bonuses();
    auto& view = LoadTemplate<LoginBonusView>("login_bonus/Sheet", Object());
    view.onClose.Subscribe(*this, [this] { Close(); });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::Screen, [&view] {
        view.onClose.Send();
        return true;
    });
    hasBonuses = !bonuses.empty();
    if (hasBonuses)
        view.Open(std::move(bonuses), Argument().targetId);
}

void LoginBonusScene::Enter(bool)
{
    if (!hasBonuses)
        Close();
}

/// What has come today is handed over first, whyever the player is here.
std::vector<data::rt::LoginBonus> LoginBonusScene::Bonuses() const
{
    auto const& argument = Argument();
    auto const event = argument.eventId != 0 ? fmt::to_string(argument.eventId) : "";
    std::vector<data::rt::LoginBonus> fromToday, others;
    for (auto const& bonus : data::rt::LoginBonuses(argument.received))
        if (event.empty() || bonus.master.eventId == event)
            (bonus.isFromToday ? fromToday : others).push_back(bonus);
    if (argument.viewMode != LoginBonusViewMode::RewardReceive)
        for (auto const& bonus : others)
            fromToday.push_back(bonus);
    return fromToday;
}

void LoginBonusScene::Close()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    if (Argument().viewMode == LoginBonusViewMode::RewardReceive)
        SceneManager::Open<HomeSceneArgument>();
    else
        Ways::Back(Object());
}

}
