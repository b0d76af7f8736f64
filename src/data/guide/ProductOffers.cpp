#include "data/guide/ProductOffers.h"

#include "data/GameDay.h"
#include "data/TimeLeft.h"
#include "data/guide/Exchange.h"
#include "data/guide/Owned.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"

namespace data::rt {

namespace {

std::string Merchandise(std::string_view name) { return fmt::format("Contents/Shop/Merchandise/{}.png", name); }

/// Products are called in the store what their pictures are called.
std::string const& PictureOf(std::string const& banner, std::string const& productId) { return banner.empty() ? productId : banner; }

std::string CountText(std::optional<int> left) { return left ? fmt::format("あと{}回", *left) : ""; }

}

std::string MerchandiseBanner(std::string_view name) { return fmt::format("Contents/Shop/MerchandiseBanner/{}.png", name); }

// Ingots

ShopOffer IngotOffer(ShopProduct<Master::BillingItemRecord> const& product)
{
    auto const& row = product.master;
    auto const& picture = PictureOf(row.banner, row.productId);
    ShopOffer offer{.kind = BillingProductKind::Dia, .id = row.id, .name = row.name, .subtitle = row.subtitle, .picture = Merchandise(picture),
                    .largePicture = MerchandiseBanner(PictureOf(row.banner2, picture)), .yen = row.price};
    offer.note = fmt::format("有償{}個 + 無償{}個", row.diaPaidAmount, row.diaFreeAmount);
    offer.contents = {{ItemContainerType::DiaPaid, 0, row.diaPaidAmount}, {ItemContainerType::Dia, 0, row.diaFreeAmount}};
    offer.titles = {"うち有償", "うち無償"};  // below their sum
    if (int const bonus = FirstPurchaseBonus(row, product.times); bonus > 0)
    {
        offer.limit = fmt::format("初回 {}倍", row.bonusMultiply);
        offer.timeLeft = "初回のみ";
        offer.contents.emplace_back(ItemContainerType::Dia, 0, bonus);
        offer.titles.push_back(offer.limit);
    }
    if (row.purchaseLimitKind != PuchaseLimitKind::None)
        offer.left = Master::LeftToBuy(row.purchaseLimit, product.times);
    offer.mark = row.bargain ? "お得" : "";
    offer.barred = offer.left == 0 ? SoldOut : "";
    constexpr int bargainsFirst = 1'000'000'000;
    offer.priority = (row.bargain ? bargainsFirst : 0) - row.price;
    return offer;
}

// Packs

namespace {

std::string LimitText(PuchaseLimitKind kind, int left)
{
    switch (kind)
    {
    case PuchaseLimitKind::Monthly: return fmt::format("月にあと{}回まで", left);
    case PuchaseLimitKind::Weekly: return fmt::format("週にあと{}回まで", left);
    case PuchaseLimitKind::Daily: return fmt::format("日にあと{}回まで", left);
    case PuchaseLimitKind::NotRevive:
    case PuchaseLimitKind::Level: return fmt::format("{}回限り", left);
    default: return "";
    }
}

std::string ClockText(std::chrono::minutes left)
{
    constexpr int minutesOfHour = 60;
    return fmt::format("{:02}:{:02}", left.count() / minutesOfHour, left.count() % minutesOfHour);
}

/// To the minute, and on the last day in red.
std::string EndOfSale(TimeSpan left)
{
    using namespace std::chrono;
    auto const rest = std::max(floor<minutes>(left), minutes(1));
    auto const whole = floor<days>(rest);
    return whole.count() > 0 ? fmt::format("あと{}日 {}", whole.count(), ClockText(rest - whole))
                             : fmt::format("<color=loss>あと{}</color>", ClockText(rest));
}

std::string DaysLeft(TimeSpan left) { return fmt::format("あと{}日", std::chrono::floor<std::chrono::days>(left).count()); }

/// Until the player may buy it again, or until it is gone.
std::string TimeLeftOf(Master::ShopPackProductRecord const& pack)
{
    auto const now = ServerClock::NetworkDate();
    switch (pack.purchaseLimitKind)
    {
    case PuchaseLimitKind::Daily: return "あと" + ClockText(std::chrono::floor<std::chrono::minutes>(DailyNextTime(now) - now));
    case PuchaseLimitKind::Weekly: return DaysLeft(WeeklyNextTime(now) - now);
    case PuchaseLimitKind::Monthly: return DaysLeft(MonthlyNextTime(now) - now);
    default: return pack.limitedTime && !TimeLeftText(pack.EndDate()).empty() ? EndOfSale(pack.EndDate() - now) : "";
    }
}

}

ShopOffer PackOffer(ShopProduct<Master::ShopPackProductRecord> const& pack)
{
    auto const& row = pack.master;
    auto const& picture = PictureOf(row.banner, row.productId);
    ShopOffer offer{.kind = BillingProductKind::Pack, .id = row.id, .name = row.name, .note = row.subtitle, .picture = MerchandiseBanner(picture),
                    .largePicture = MerchandiseBanner(row.banner2.empty() ? picture + "_buy" : row.banner2), .contents = ShopProducts::ItemsOf(row)};
    for (auto const* item : Master::ShopPackProductItemMaster::GetByPackId(row.packId))
        offer.titles.push_back(item->name);
    if (row.billingType == BillingType::Store)
        offer.yen = row.price;
    else
        offer.price = PriceIn(row.billingType, row.price);
    offer.left = Master::LeftToBuy(row.purchaseLimit, pack.times);
    if (offer.left > 0)
        offer.limit = LimitText(row.purchaseLimitKind, *offer.left);
    offer.mark = row.isSpecial && row.limitedTime ? "お得" : "";
    offer.timeLeft = row.isSpecial ? TimeLeftOf(row) : "";
    offer.priority = row.priority;
    if (ShopProducts::IsSoldOut(pack))
        offer.barred = SoldOut;
    else if (!row.IsOpenAt(RuntimeData::Instance()->userStatus.playerLevel()))
        offer.barred = fmt::format("Lv {} から", row.level);
    return offer;
}

// What is useful

namespace {

struct Room
{
    UtilityPuroductKind kind;
    std::string_view caption, grows;
    int user::UserStatus::*most;
};

constexpr Room rooms[] = {{UtilityPuroductKind::ZurSlot, "ZURを置ける数", "置ける数", &user::UserStatus::inventoryZurMax},
                          {UtilityPuroductKind::WeaponSlot, "兵装を置ける数", "置ける数", &user::UserStatus::inventoryWeaponMax},
                          {UtilityPuroductKind::GachaSlot, "素材召集の枠", "枠", &user::UserStatus::materialGachaSlotMax},
                          {UtilityPuroductKind::OrganizeSlot, "編成の登録枠", "枠", &user::UserStatus::organizeSetSlotMax},
                          {UtilityPuroductKind::ExpeditionSlot, "遠征の枠", "枠", &user::UserStatus::expeditionSlotMax}};

}

ShopOffer UtilityOffer(ShopProduct<Master::ShopUtilityProductRecord> const& product)
{
    auto const& row = product.master;
    ShopOffer offer{.kind = BillingProductKind::Utility, .id = row.id, .name = row.productName,
                    .picture = MerchandiseBanner(row.bannerPath.empty() ? std::string(ToString(row.productKind)) : row.bannerPath),
                    .price = PriceIn(BillingType::Dia, row.priceDia), .left = Master::LeftToBuy(row.limit, product.times)};
    offer.limit = CountText(offer.left);
    offer.barred = offer.left == 0 ? SoldOut : "";
    offer.adds = row.param1;
    offer.heldCaption = "受け取る数";
    offer.note = fmt::format("x{}", row.param1);
    if (auto const* room = std::ranges::find(rooms, row.productKind, &Room::kind); room != std::end(rooms))
    {
        offer.heldCaption = room->caption;
        offer.note = fmt::format("{}が{}増える", room->grows, row.param1);
        offer.mark = fmt::format("+{}", row.param1);
        offer.held = std::invoke(room->most, *UserData::Instance()->userStatus);
    }
    return offer;
}

// Goods for money

ShopOffer MoneyOffer(ShopProduct<Master::ShopMoneyProductRecord> const& product)
{
    auto const& row = product.master;
    ItemContainer const goods(ItemContainerType::Item, row.itemId, row.amount);
    ShopOffer offer{.kind = BillingProductKind::Money, .id = row.id, .name = row.productName, .note = fmt::format("x{}", row.amount),
                    .contents = {goods}, .price = PriceIn(BillingType::Money, row.priceMoney), .left = Master::LeftToBuy(row.limit, product.times)};
    offer.limit = CountText(offer.left);
    offer.mark = row.limitedTime ? "期間限定" : "";
    offer.barred = offer.left == 0 ? SoldOut : "";
    offer.heldCaption = "所持数";
    offer.held = OwnedNumber(goods);
    offer.adds = row.amount;
    return offer;
}

// Passes

ShopOffer PassOffer(ShopSubscription const& pass)
{
    auto const& row = pass.master;
    auto const& text = Master::OrDefault(Master::ShopSubscriptionTextMaster::GetById(row.id));
    ShopOffer offer{.kind = BillingProductKind::Subscription, .id = row.id, .name = row.name, .note = text.benefits,
                    .picture = Merchandise(PictureOf(row.banner, row.productId)), .yen = row.price, .terms = text.notes};
    offer.termsPage = row.termsOfServiceAndroid.empty() ? "pass_terms.html" : row.termsOfServiceAndroid;
    offer.largePicture = offer.picture;
    for (auto const* reward : Master::ShopSubscriptionRewardMaster::Where(&Master::ShopSubscriptionRewardRecord::rewardId, row.rewardId))
        offer.contents.emplace_back(reward->itemType, reward->itemId, reward->amount);
    offer.barred = pass.underContract ? "契約中" : "";
    return offer;
}

}
