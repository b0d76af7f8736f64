#include "data/guide/ShopOffers.h"

#include "data/GameDay.h"
#include "data/TimeLeft.h"
#include "data/guide/Exchange.h"
#include "data/guide/Owned.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "utility/Numbers.h"

namespace data::rt {

namespace {

constexpr std::string_view soldOut = "売り切れ";

std::string Merchandise(std::string_view name) { return fmt::format("Contents/Shop/Merchandise/{}.png", name); }
std::string MerchandiseBanner(std::string_view name) { return fmt::format("Contents/Shop/MerchandiseBanner/{}.png", name); }

/// Products are called in the store what their pictures are called.
std::string const& PictureOf(std::string const& banner, std::string const& productId) { return banner.empty() ? productId : banner; }

std::vector<ShopOffer> Sorted(std::vector<ShopOffer> offers)
{
    std::ranges::stable_sort(offers, std::greater(), &ShopOffer::priority);
    return offers;
}

std::string CountText(std::optional<int> left) { return left ? fmt::format("あと{}回", *left) : ""; }

// Ingots

std::string BonusText(Master::BillingItemRecord const& row, int times)
{
    return FirstPurchaseBonus(row, times) > 0 ? fmt::format("初回 {}倍", row.bonusMultiply) : "";
}

ShopOffer IngotOffer(ShopProduct<Master::BillingItemRecord> const& product)
{
    auto const& row = product.master;
    auto const& picture = PictureOf(row.banner, row.productId);
    ShopOffer offer{.kind = BillingProductKind::Dia, .id = row.id, .name = row.name, .picture = Merchandise(picture),
                    .largePicture = MerchandiseBanner(PictureOf(row.banner2, picture)), .yen = row.price};
    offer.note = fmt::format("有償 {} + 無償 {}", GroupDigits(row.diaPaidAmount), GroupDigits(row.diaFreeAmount));
    offer.contents = {{ItemContainerType::DiaPaid, 0, row.diaPaidAmount}};
    if (int const free = row.diaFreeAmount + FirstPurchaseBonus(row, product.times); free > 0)
        offer.contents.emplace_back(ItemContainerType::Dia, 0, free);
    if (row.purchaseLimitKind != PuchaseLimitKind::None)
        offer.left = Master::LeftToBuy(row.purchaseLimit, product.times);
    offer.limit = BonusText(row, product.times);
    offer.mark = row.bargain ? "お得" : row.recommend ? "おすすめ" : row.popular ? "人気" : row.isNew ? "新着" : "";
    offer.barred = offer.left == 0 ? soldOut : "";
    constexpr int bargainsFirst = 1'000'000'000;
    offer.priority = (row.bargain ? bargainsFirst : 0) - row.price;
    return offer;
}

/// What comes again with the next week or month is gone until then.
std::vector<ShopOffer> Ingots()
{
    std::vector<ShopOffer> offers;
    for (auto const& product : ShopProducts::Dia())
    {
        auto offer = IngotOffer(product);
        auto const kind = product.master.purchaseLimitKind;
        if (offer.left != 0 || (kind != PuchaseLimitKind::Weekly && kind != PuchaseLimitKind::Monthly))
            offers.push_back(std::move(offer));
    }
    return Sorted(std::move(offers));
}

// Packs

using Pack = ShopProduct<Master::ShopPackProductRecord>;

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

/// Until the player may buy it again, or until it is gone.
std::string TimeLeftOf(Master::ShopPackProductRecord const& pack)
{
    auto const now = ServerClock::NetworkDate();
    switch (pack.purchaseLimitKind)
    {
    case PuchaseLimitKind::Daily: return TimeLeftText(DailyNextTime(now));
    case PuchaseLimitKind::Weekly: return TimeLeftText(WeeklyNextTime(now));
    case PuchaseLimitKind::Monthly: return TimeLeftText(MonthlyNextTime(now));
    default: return pack.limitedTime && pack.EndDate() != UnixEpoch ? TimeLeftText(pack.EndDate()) : "";
    }
}

ShopOffer PackOffer(Pack const& pack)
{
    auto const& row = pack.master;
    auto const& picture = PictureOf(row.banner, row.productId);
    ShopOffer offer{.kind = BillingProductKind::Pack, .id = row.id, .name = row.name, .note = row.subtitle, .picture = MerchandiseBanner(picture),
                    .largePicture = MerchandiseBanner(row.banner2.empty() ? picture + "_buy" : row.banner2), .contents = ShopProducts::ItemsOf(row)};
    if (row.billingType == BillingType::Store)
        offer.yen = row.price;
    else
        offer.price = PriceIn(row.billingType, row.price);
    offer.left = Master::LeftToBuy(row.purchaseLimit, pack.times);
    if (offer.left > 0)
        offer.limit = LimitText(row.purchaseLimitKind, *offer.left);
    offer.mark = row.limitedTime ? "お得" : "";
    offer.timeLeft = row.isSpecial ? TimeLeftOf(row) : "";
    offer.priority = row.priority;
    if (ShopProducts::IsSoldOut(pack))
        offer.barred = soldOut;
    else if (RuntimeData::Instance()->userStatus.playerLevel() < row.level)
        offer.barred = fmt::format("Lv {} から", row.level);
    return offer;
}

std::vector<ShopPage> PackPages()
{
    constexpr std::pair<PuchaseLimitKind, std::string_view> kinds[] = {
        {PuchaseLimitKind::Daily, "毎日"}, {PuchaseLimitKind::Weekly, "毎週"}, {PuchaseLimitKind::Monthly, "毎月"}, {PuchaseLimitKind::Level, "レベル"}};
    std::vector<ShopPage> pages;
    for (auto const& [kind, title] : kinds)
    {
        std::vector<ShopOffer> offers;
        for (auto const& pack : ShopProducts::Packs(false))
            if (pack.master.purchaseLimitKind == kind && !ShopProducts::IsOver(pack.master))
                offers.push_back(PackOffer(pack));
        pages.push_back({std::string(title), Sorted(std::move(offers))});
    }
    return pages;
}

/// Those of the highest order first. Tabs that no row knows come last.
std::vector<ShopPage> SpecialPages()
{
    std::map<std::pair<int, int>, std::vector<ShopOffer>> groups;
    for (auto const& pack : ShopProducts::Packs(true))
    {
        int const id = pack.master.specialTabId;
        auto const* tab = Master::ShopPackSpecialTabMaster::GetById(id);
        if (!ShopProducts::IsOver(pack.master))
            groups[{tab ? -tab->displayOrder : 1, id}].push_back(PackOffer(pack));
    }
    std::vector<ShopPage> pages;
    for (auto& [order, offers] : groups)
        pages.push_back({fmt::format("セット{}", pages.size() + 1), Sorted(std::move(offers))});
    return pages;
}

// What is useful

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

ShopOffer UtilityOffer(ShopProduct<Master::ShopUtilityProductRecord> const& product)
{
    auto const& row = product.master;
    ShopOffer offer{.kind = BillingProductKind::Utility, .id = row.id, .name = row.productName,
                    .picture = MerchandiseBanner(row.bannerPath.empty() ? std::string(ToString(row.productKind)) : row.bannerPath),
                    .price = PriceIn(BillingType::Dia, row.priceDia), .left = Master::LeftToBuy(row.limit, product.times)};
    offer.limit = CountText(offer.left);
    offer.barred = offer.left == 0 ? soldOut : "";
    offer.adds = row.param1;
    offer.heldCaption = "所持数";
    offer.note = fmt::format("×{}", row.param1);
    if (auto const* room = std::ranges::find(rooms, row.productKind, &Room::kind); room != std::end(rooms))
    {
        offer.heldCaption = room->caption;
        offer.note = fmt::format("{}が{}増える", room->grows, row.param1);
        offer.mark = fmt::format("+{}", row.param1);
        offer.held = std::invoke(room->most, *UserData::Instance()->userStatus);
    }
    else if (auto const* key = Master::ItemMaster::First(&Master::ItemRecord::itemKind, ItemKind::VuverorKey))
        offer.held = OwnedNumber({ItemContainerType::Item, key->id, 1});
    return offer;
}

std::vector<ShopPage> UtilityPages()
{
    std::vector<ShopPage> pages{{"鍵", {}}, {"拡張", {}}};
    for (auto const& product : ShopProducts::Utilities())
        pages[product.master.productKind == UtilityPuroductKind::VuverorKey ? 0 : 1].offers.push_back(UtilityOffer(product));
    return pages;
}

// Goods for money

ShopOffer MoneyOffer(ShopProduct<Master::ShopMoneyProductRecord> const& product)
{
    auto const& row = product.master;
    ItemContainer const goods(ItemContainerType::Item, row.itemId, row.amount);
    ShopOffer offer{.kind = BillingProductKind::Money, .id = row.id, .name = row.productName, .note = fmt::format("×{}", row.amount),
                    .contents = {goods}, .price = PriceIn(BillingType::Money, row.priceMoney), .left = Master::LeftToBuy(row.limit, product.times)};
    offer.limit = CountText(offer.left);
    offer.mark = row.limitedTime ? "期間限定" : "";
    offer.barred = offer.left == 0 ? soldOut : "";
    offer.heldCaption = "所持数";
    offer.held = OwnedNumber(goods);
    offer.adds = row.amount;
    return offer;
}

std::vector<ShopOffer> ForMoney()
{
    auto const now = ServerClock::NetworkDate();
    std::vector<ShopOffer> offers;
    for (auto const& product : ShopProducts::ForMoney())
        if (!product.master.limitedTime || (product.master.StartDate() < now && now < product.master.EndDate()))
            offers.push_back(MoneyOffer(product));
    return offers;
}

// Passes

ShopOffer PassOffer(ShopSubscription const& pass)
{
    auto const& row = pass.master;
    auto const& text = Master::OrDefault(Master::ShopSubscriptionTextMaster::GetById(row.id));
    ShopOffer offer{.kind = BillingProductKind::Subscription, .id = row.id, .name = row.name, .note = text.benefits,
                    .picture = Merchandise(PictureOf(row.banner, row.productId)), .yen = row.price, .terms = text.notes};
    offer.largePicture = offer.picture;
    for (auto const* reward : Master::ShopSubscriptionRewardMaster::Where(&Master::ShopSubscriptionRewardRecord::rewardId, row.rewardId))
        offer.contents.emplace_back(reward->itemType, reward->itemId, reward->amount);
    offer.barred = pass.underContract ? "契約中" : "";
    return offer;
}

std::vector<ShopOffer> Passes()
{
    std::vector<ShopOffer> offers;
    for (auto const& pass : ShopProducts::Subscriptions())
        offers.push_back(PassOffer(pass));
    return offers;
}

std::vector<ShopOffer> Recommended()
{
    std::vector<ShopOffer> offers;
    for (auto const& place : ShopProducts::Recommended())
    {
        auto offer = place.master ? FindShopOffer(place.master->category, place.master->productId) : std::nullopt;
        if (!offer)
            continue;
        if (!place.master->banner.empty())
            offer->picture = MerchandiseBanner(place.master->banner);
        offers.push_back(std::move(*offer));
    }
    return offers;
}

}

std::vector<ShopPage> ShopPages(Shop tab)
{
    switch (tab)
    {
    case Shop::Recommend: return {{"", Recommended()}};
    case Shop::Diamond: return {{"", Ingots()}};
    case Shop::SpecialPack: return SpecialPages();
    case Shop::Pack: return PackPages();
    case Shop::Utility: return UtilityPages();
    case Shop::Money: return {{"", ForMoney()}};
    case Shop::Subscription: return {{"", Passes()}};
    }
    return {};
}

std::optional<ShopOffer> FindShopOffer(BillingProductKind kind, int productId)
{
    auto const find = [productId](auto const& products, auto describe) -> std::optional<ShopOffer> {
        for (auto const& product : products)
            if (product.master.id == productId)
                return describe(product);
        return std::nullopt;
    };
    switch (kind)
    {
    case BillingProductKind::Dia: return find(ShopProducts::Dia(), IngotOffer);
    case BillingProductKind::Subscription: return find(ShopProducts::Subscriptions(), PassOffer);
    case BillingProductKind::Money: return find(ShopProducts::ForMoney(), MoneyOffer);
    case BillingProductKind::Utility: return find(ShopProducts::Utilities(), UtilityOffer);
    case BillingProductKind::Pack:
    {
        auto packs = ShopProducts::Packs(false);
        std::ranges::copy(ShopProducts::Packs(true), std::back_inserter(packs));
        return find(packs, PackOffer);
    }
    default: return std::nullopt;
    }
}

int FirstPurchaseBonus(Master::BillingItemRecord const& product, int times)
{
    return times == 0 ? (product.diaPaidAmount + product.diaFreeAmount) * std::max(product.bonusMultiply - 1, 0) : 0;
}

}
