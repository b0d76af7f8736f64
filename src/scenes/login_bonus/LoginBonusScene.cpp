#include "scenes/login_bonus/LoginBonusScene.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "app/scene/Ways.h"
#include "app/sound/Sound.h"
#include "data/TimeLeft.h"
#include "scenes/login_bonus/BonusLine.h"
#include "scenes/login_bonus/WayHome.h"

namespace ziz {

CONTENT_COMPONENT(LoginBonusView)

namespace {

constexpr size_t DaysOfWeek = 7;
constexpr char const *Received = "RECEIVED", *Next = "NEXT";

}

void LoginBonusView::Open(std::vector<data::rt::LoginBonus> wanted, int first, bool hasOthers)
{
    bonuses = std::move(wanted);
    hasArrows = hasOthers && bonuses.size() > 1;
    fullScreenButton->onClick.Subscribe(*this, [this] {
        if (!bonuses[sheet].isFromToday)
            onClose.Send();
    });
    auto const found = std::ranges::find(bonuses, first, [](auto const& bonus) { return bonus.master.id; });
    arrows->Open(bonuses.size(), found == bonuses.end() ? 0 : size_t(found - bonuses.begin()), [this](size_t wanted) { ShowSheet(wanted); });
    HandOverAll().EndWith(Token()).Forget();
}

void LoginBonusView::ShowTitle(data::rt::LoginBonus const& bonus)
{
    ExternalResources::Show(backgroundImage, bonus.master.background + ".png").Forget();
    bannerImage->SetActive(!bonus.master.banner.empty());
    if (!bonus.master.banner.empty())
        ExternalResources::Show(bannerImage, bonus.master.banner + ".png").Forget();
    monthText->SetText(bonus.master.banner.empty() ? bonus.master.title : "");
    subText->SetText(bonus.master.subTitle);
    endDateText->SetText(bonus.master.loginBonusType == LoginBonusType::Monthly ? "" : EndText(bonus.end));
}

/// Each month the operator hands over, else the pilot of the last day.
void LoginBonusView::ShowGiver(data::rt::LoginBonus const& bonus)
{
    bool const isMonthly = bonus.master.loginBonusType == LoginBonusType::Monthly;
    operatorPicture->SetActive(isMonthly);
    character->SetActive(!isMonthly);
    auto const* last = bonus.TodayReward();
    auto const* pilot = last && !isMonthly ? Master::CharacterMaster::GetById(last->characterId, 1) : nullptr;
    if (!pilot)
        return;
    character->Stand(*pilot, {last->characterPosition, last->characterScale});
    Motion::EnterScreen(character->Object(), true);
}

void LoginBonusView::ShowSheet(size_t wanted)
{
    sheet = wanted;
    auto const& bonus = bonuses[sheet];
    ShowTitle(bonus);
    ShowGiver(bonus);
    arrows->SetActive(hasArrows && !bonus.isFromToday);

    auto const& days = bonus.rewards.size() > DaysOfWeek ? month : week;
    week->SetActive(false);
    month->SetActive(false);
    days->SetActive(true);  // so that its days come anew
    int const stamped = bonus.received - bonus.isFromToday;
    days->Show(bonus.rewards, [&](LoginDay& day, auto const* reward) { day.Show(*reward, reward->day <= stamped, reward == bonus.TodayReward()); });

    auto const* next = bonus.NextReward();
    auto const* shown = next ? next : bonus.TodayReward();
    ShowPrize(bonus.isFromToday ? nullptr : shown, next ? Next : Received);
}

Task<> LoginBonusView::HandOverAll()
{
    while (bonuses[sheet].isFromToday)
    {
        co_await HandOver();
        if (sheet + 1 == bonuses.size())
            co_return onClose.Send();
        arrows->Show(sheet + 1);
    }
}

/// Who stands there in person waits for a touch. Each further one leads on: to tomorrow's goods, and to the next sheet.
Task<> LoginBonusView::HandOver()
{
    constexpr double before = 0.5;
    auto const& bonus = bonuses[sheet];
    if (bonus.master.loginBonusType == LoginBonusType::Monthly)
        co_await RealSeconds(before);
    else
        co_await fullScreenButton->onClick.Next();
    auto const& days = (bonus.rewards.size() > DaysOfWeek ? month : week)->Rows();
    if (size_t const today = size_t(bonus.received - 1); today < days.size())
        days[today]->Stamp();
    Sound::Se(7365);
    ShowPrize(bonus.TodayReward(), Received);
    SayOf(bonus.TodayReward(), false);
    co_await fullScreenButton->onClick.Next();
    if (!bonus.NextReward())
        co_return;
    Sound::Se(7366);
    ShowPrize(bonus.NextReward(), Next);
    SayOf(bonus.TodayReward(), true);  // whose row also announces tomorrow's
    co_await fullScreenButton->onClick.Next();
}

void LoginBonusView::SayOf(Master::LoginBonusRewardRecord const* reward, bool isNext)
{
    if (!reward || !character->IsActiveAndEnabled())
        return;
    character->Smile(isNext);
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
    rewardAmountText->SetText("×" + fmt::to_string(reward->amount));
    rewardIcon->Show({reward->itemType, reward->itemId, 1});
    bool const isUnit = reward->itemType == ItemContainerType::Character || reward->itemType == ItemContainerType::Zur;
    isUnit ? Motion::EnterReward(*prize, 0) : Motion::EnterCell(*prize, 0);
}

Task<> LoginBonusScene::Prepare(bool)
{
    if (Argument().viewMode != LoginBonusViewMode::RewardReceive)
        co_await Api<ItemApi>().LoginBonus(Argument().viewMode == LoginBonusViewMode::EventTop);  // a new day may have begun
    auto bonuses = Bonuses();
    auto& view = LoadTemplate<LoginBonusView>("login_bonus/Sheet", Object());
    view.onClose.Subscribe(*this, [this] { Close(); });
    LeadHomeByBackKey(*this);
    hasBonuses = !bonuses.empty();
    if (hasBonuses)
        view.Open(std::move(bonuses), Argument().targetId, Argument().viewMode == LoginBonusViewMode::EventTop || Argument().targetId == 0);
}

void LoginBonusScene::Enter(bool)
{
    if (!hasBonuses)
        Close();
}

/// After a login those that it has brought, to be handed over; else all, to be looked at.
std::vector<data::rt::LoginBonus> LoginBonusScene::Bonuses() const
{
    auto const& argument = Argument();
    auto const event = argument.eventId != 0 ? fmt::to_string(argument.eventId) : "";
    bool const areHandedOver = argument.viewMode == LoginBonusViewMode::RewardReceive;
    std::vector<data::rt::LoginBonus> bonuses;
    for (auto const& bonus : data::rt::LoginBonuses(argument.received))
        if (bonus.isFromToday == areHandedOver && (event.empty() || bonus.master.eventId == event))
            bonuses.push_back(bonus);
    return bonuses;
}

void LoginBonusScene::Close()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    if (Argument().viewMode == LoginBonusViewMode::RewardReceive)
        SceneManager::Open<HomeSceneArgument>();
    else if (Argument().viewMode == LoginBonusViewMode::EventTop)
        Ways::Event(Argument().eventId, false);
    else
        Ways::Back(Object());
}

}
