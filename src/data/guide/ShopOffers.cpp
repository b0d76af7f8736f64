#include "data/guide/ShopOffers.h"

#include "data/guide/ProductOffers.h"
#include "data/system/ServerClock.h"

namespace data::rt {

namespace {

std::vector<ShopOffer> Sorted(std::vector<ShopOffer> offers)
{
    std::ranges::stable_sort(offers, std::greater(), &ShopOffer::priority);
    return offers;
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

Master::ShopPackSpecialTabRecord const& SpecialTab(int id)
{
    static Master::ShopPackSpecialTabRecord const none{.name = "その他", .displayOrder = -1};
    auto const* tab = Master::ShopPackSpecialTabMaster::GetById(id);
    return tab ? *tab : none;
}

/// Those of the highest order first, then as their first packs come. Packs of no tab come last.
std::vector<ShopPage> SpecialPages()
{
    std::vector<int> tabs;
    std::map<int, std::vector<ShopOffer>> offers;
    for (auto const& pack : ShopProducts::Packs(true))
    {
        bool const isUsedUp = pack.master.purchaseLimitKind == PuchaseLimitKind::None && ShopProducts::IsSoldOut(pack);
        if (isUsedUp || ShopProducts::IsOver(pack.master))
            continue;
        int const tab = pack.master.specialTabId;
        if (!offers.contains(tab))
            tabs.push_back(tab);
        offers[tab].push_back(PackOffer(pack));
    }
    std::ranges::stable_sort(tabs, std::greater(), [](int tab) { return SpecialTab(tab).displayOrder; });
    std::vector<ShopPage> pages;
    for (int tab : tabs)
        pages.push_back({SpecialTab(tab).name, Sorted(std::move(offers[tab]))});
    return pages;
}

std::vector<ShopPage> UtilityPages()
{
    std::vector<ShopPage> pages{{"鍵", {}}, {"拡張", {}}};
    for (auto const& product : ShopProducts::Utilities())
        pages[product.master.productKind == UtilityPuroductKind::VuverorKey ? 0 : 1].offers.push_back(UtilityOffer(product));
    return pages;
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

std::vector<ShopOffer> Passes()
{
    std::vector<ShopOffer> offers;
    for (auto const& pass : ShopProducts::Subscriptions())
        offers.push_back(PassOffer(pass));
    return offers;
}

/// Each keeps its place. What is no longer sold stays there as sold out.
std::vector<ShopOffer> Recommended()
{
    std::vector<ShopOffer> offers;
    for (auto const& place : ShopProducts::Recommended())
    {
        auto& offer = offers.emplace_back();
        if (!place.master)
            continue;
        auto const& row = *place.master;
        ShopOffer const gone{.kind = row.category, .id = row.productId, .barred = std::string(SoldOut)};
        offer = FindShopOffer(row.category, row.productId).value_or(gone);
        if (!row.banner.empty())
            offer.picture = MerchandiseBanner(row.banner);
    }
    bool const isEmpty = std::ranges::all_of(offers, [](auto const& offer) { return offer.id == 0; });
    return isEmpty ? std::vector<ShopOffer>() : offers;
}

}

std::vector<ShopPage> ShopPages(ShopTabType tab)
{
    using enum ShopTabType;
    switch (tab)
    {
    case Recommend: return {{"", Recommended()}};
    case Diamond: return {{"", Ingots()}};
    case SpecialPack: return SpecialPages();
    case Pack: return PackPages();
    case Utility: return UtilityPages();
    case Money: return {{"", ForMoney()}};
    case Subscription: return {{"", Passes()}};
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
