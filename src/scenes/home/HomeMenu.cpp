#include "scenes/home/HomeMenu.h"

#include "app/sound/SoundUtility.h"
#include "data/system/ServerClock.h"
#include "data/system/SystemModel.h"

namespace ziz {

/// Two digits fit into a badge.
static std::string BadgeText(int number)
{
    return number > 99 ? "<size=26>99+</size>" : number > 0 ? fmt::to_string(number) : "!";
}

/// In full days, and on the last one in full hours: "あと3日", "あと5時間", "あと00時間".
static std::string LimitText(TimeSpan left)
{
    using namespace std::chrono;
    if (left >= days(1))
        return fmt::format("あと{}日", floor<days>(left).count());
    auto const whole = floor<hours>(left).count();
    return fmt::format("あと{}時間", whole > 0 ? fmt::to_string(whole) : "00");
}

void HomeMenuEntry::Show(data::rt::HomeBadge const& news)
{
    constexpr std::chrono::days soon{4};
    auto const left = news.date - ServerClock::NetworkDate();
    badge->SetText(news.mark ? BadgeText(news.number) : "");
    limit->SetText(left >= left.zero() && left < soon ? LimitText(left) : "");
}

void HomeMenu::OnWake()
{
    menuButton->onClick.Subscribe(*this, [this] { Fold(true); });
    foldedButton->onClick.Subscribe(*this, [this] { Fold(false); });
}

void HomeMenu::Fold(bool wanted)
{
    constexpr float seconds = 0.25f;
    SoundUtility::PlaySE(SEType::Open);
    folded->SetActive(wanted);
    ShowNews();
    folding.Stop();
    folding = TweenValue(*this, sunk, wanted, seconds, [this](float share) { Sink(share); }, {.ease = Ease::OutCubic, .unscaled = true});
    if (tutorialAction)
        TellTutorial().EndWith(Token()).Forget();
}

Task<> HomeMenu::TellTutorial()
{
    auto const allow = [this](bool isAllowed) {
        menuButton->SetInteractable(isAllowed);
        foldedButton->SetInteractable(isAllowed);
    };
    allow(false);
    co_await folding;
    allow(true);
    if (auto const action = tutorialAction)  // which may set the next one
        action();
}

void HomeMenu::Sink(float wanted)
{
    constexpr float belowScreen = 60;
    sunk = wanted;
    opened->shift.y = -sunk * (opened->Height() + belowScreen);
    opened->SetActive(sunk < 1);
}

void HomeMenu::ShowNews()
{
    auto news = data::rt::HomeBadges();
    using enum HomeMenuItem;
    bool const isShopClosed = SystemModel::Instance().isShopMaintenance;
    if (isShopClosed)
        news[Shop] = {};
    std::pair<HomeMenuItem, HomeMenuEntry&> const entries[] = {
        {MenuTop, *folded},
        {Expedition, *expeditionButton},
        {Mission, *missionButton},
        {Dictionary, *albumButton},
        {Warehouse, *warehouseButton},
        {Follow, *friendButton},
        {Shop, *shopButton},
        {ExchangeShop, *exchangeButton},
        {MailBox, *mailBoxButton},
        {Infomation, *informationButton}};
    for (auto const& [item, entry] : entries)
        entry.Show(news[item]);
    shopMaintenanceObject->SetActive(isShopClosed);
}

}
