#include "data/runtime/ShopProducts.h"

#include "data/GameDay.h"
#include "data/local/UserShopData.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"
#include "utility/Hash.h"

namespace data::rt::ShopProducts {

namespace {

ziz::UserData const& User()
{
    return *ziz::UserData::Instance();
}

/// The rows of these ids, each with the player's count. Ids without a row are left out.
template <class Master, class Table>
std::vector<ShopProduct<typename Master::Record>> Products(std::vector<int> const& ids, Table const& purchases)
{
    std::vector<ShopProduct<typename Master::Record>> products;
    for (int id : ids)
        if (auto const* row = Master::GetById(id))
        {
            auto const purchase = purchases.Get(id);
            products.push_back({*row, purchase ? purchase->times : 0});
        }
    return products;
}

template <class Product>
DateTime LatestStart(std::vector<Product> const& products)
{
    DateTime latest;
    for (auto const& product : products)
        latest = std::max(latest, product.master.StartDate());
    return latest;
}

std::string ContentOf(ShopTabType tab)
{
    std::string content;
    if (tab == ShopTabType::Diamond)
        for (auto const& product : Dia())
            content += fmt::format("{}{}", product.master.id, product.master.price);
    if (tab == ShopTabType::Utility)
        for (auto const& product : Utilities())
            content += fmt::format("{}{}", product.master.id, product.master.priceDia);
    return content.empty() ? content : Md5(content);
}

/// When the newest thing of a tab came.
DateTime LatestNews(ShopTabType tab)
{
    switch (tab)
    {
    case ShopTabType::Recommend:
    {
        DateTime latest;
        for (auto const& place : Recommended())
            if (place.master)
                latest = std::max(latest, place.master->StartDate());
        return latest;
    }
    case ShopTabType::SpecialPack: return LatestStart(Packs(true));
    case ShopTabType::Pack: return LatestStart(Packs(false));
    case ShopTabType::Money: return GameDay(ServerClock::NetworkDate()) + GameDayStart;
    default: return {};
    }
}

template <class Product>
Product const* Find(std::vector<Product> const& products, int id)
{
    auto const found = std::ranges::find(products, id, [](Product const& product) { return product.master.id; });
    return found == products.end() ? nullptr : &*found;
}

ShopRecommend Describe(Master::ShopRecommendProductRecord const& row)
{
    ShopRecommend place{.master = &row};
    auto set = [&](std::string const& name, BillingType billing, int price, int limit, int times, std::vector<ItemContainer> items) {
        place = {&row, name, billing, price, limit, times, std::move(items)};
    };
    switch (row.category)
    {
    case BillingProductKind::Dia:
        if (auto const products = Dia(); auto const* product = Find(products, row.productId))
            set(product->master.name, BillingType::Store, product->master.price, product->master.purchaseLimit, product->times,
                {{ItemContainerType::Dia, 0, product->master.diaPaidAmount + product->master.diaFreeAmount}});
        break;
    case BillingProductKind::Subscription:
        if (auto const products = Subscriptions(); auto const* product = Find(products, row.productId))
            set(product->master.name, BillingType::Store, product->master.price, 0, 0, {{ItemContainerType::Subscription, 0, 1}});
        break;
    case BillingProductKind::Pack:
        for (bool isSpecial : {false, true})
            if (auto const products = Packs(isSpecial); auto const* product = Find(products, row.productId))
                set(product->master.name, product->master.billingType, product->master.price, product->master.purchaseLimit, product->times, ItemsOf(product->master));
        break;
    case BillingProductKind::Money:
        if (auto const products = ForMoney(); auto const* product = Find(products, row.productId))
            set(product->master.productName, BillingType::Money, product->master.priceMoney, product->master.limit, product->times,
                {{ItemContainerType::Item, product->master.itemId, product->master.amount}});
        break;
    case BillingProductKind::Utility:
        if (auto const products = Utilities(); auto const* product = Find(products, row.productId))
            set(product->master.productName, BillingType::Dia, product->master.priceDia, product->master.limit, product->times, {{ItemContainerType::Utility, 0, 1}});
        break;
    default: break;
    }
    return place;
}

}

std::vector<ShopProduct<Master::BillingItemRecord>> Dia()
{
    auto products = Products<Master::BillingItemMaster>(User().shopLineup.billingItem, User().userShopBillingData);
    auto isBought = [](int id) {
        auto const purchase = User().userShopBillingData.Get(id);
        return purchase && purchase->times > 0;
    };
    std::vector<ShopProduct<Master::BillingItemRecord>> shown;
    for (auto const& product : products)
    {
        bool const isReplaced = std::ranges::any_of(products, [&](auto const& other) {
            return other.master.conditionProductId == product.master.id && isBought(product.master.id);
        });
        if (!isReplaced && (product.master.conditionProductId == 0 || isBought(product.master.conditionProductId)))
            shown.push_back(product);
    }
    return shown;
}

std::vector<ShopProduct<Master::ShopPackProductRecord>> Packs(bool isSpecial)
{
    auto offered = User().shopLineup.packProduct;
    // Those for players of a certain level are always shown.
    for (auto const* pack : Master::ShopPackProductMaster::GetByPurchaseLimitKind(PuchaseLimitKind::Level))
        if (std::ranges::count(offered, pack->id) == 0)
            offered.push_back(pack->id);
    auto products = Products<Master::ShopPackProductMaster>(offered, User().userShopPackData);
    std::vector<ShopProduct<Master::ShopPackProductRecord>> shown;
    for (auto const& product : products)
        if ((product.master.isSpecial != 0) == isSpecial)
            shown.push_back(product);
    return shown;
}

std::vector<ShopSubscription> Subscriptions()
{
    std::vector<ShopSubscription> products;
    for (int id : User().shopLineup.subscriptionProduct)
        if (auto const* row = Master::ShopSubscriptionProductMaster::GetById(id))
        {
            auto const contract = User().userShopSubscriptionData.Get(row->productId);
            products.push_back({*row, contract && contract->isContract});
        }
    return products;
}

std::vector<ShopProduct<Master::ShopPointProductRecord>> ForPoints()
{
    return Products<Master::ShopPointProductMaster>(User().shopLineup.pointShopProduct, User().userShopPointPurchaseData);
}

std::vector<ShopProduct<Master::ShopMoneyProductRecord>> ForMoney()
{
    return Products<Master::ShopMoneyProductMaster>(User().shopLineup.moneyProduct, User().userShopMoneyData);
}

std::vector<ShopProduct<Master::ShopUtilityProductRecord>> Utilities()
{
    std::vector<ShopProduct<Master::ShopUtilityProductRecord>> products;
    for (int id : User().shopLineup.utilityProduct)
        if (auto const* row = Master::ShopUtilityProductMaster::GetById(id))
        {
            auto const purchase = User().userShopUtilityData.First(&UserShopUtility::masterId, id);
            products.push_back({*row, purchase ? purchase->times : 0});
        }
    return products;
}

std::vector<ShopDiaPresent> DiaPresents()
{
    std::vector<ShopDiaPresent> presents;
    bool isOneReady = false;
    for (auto const* row : Master::ShopDiaPresentMaster::GetAllRecords())
    {
        auto const record = User().userShopDiaPresentData.Get(row->id);
        presents.push_back({*row, record && !isOneReady ? record->status : 0, record ? record->acquiredDate.Date() : DateTime()});
        isOneReady |= presents.back().status == UserShopDiaPresent::Ready;
    }
    return presents;
}

std::array<ShopRecommend, 4> Recommended()
{
    std::array<ShopRecommend, 4> places;
    auto const now = ServerClock::NetworkDate();
    for (auto const* row : Master::ShopRecommendProductMaster::GetAllRecords())
        if (row->StartDate() <= now && now <= row->EndDate() && row->disps >= 1 && row->disps <= int(places.size()) && !places[row->disps - 1].master)
            places[row->disps - 1] = Describe(*row);
    return places;
}

std::vector<ItemContainer> ItemsOf(Master::ShopPackProductRecord const& pack)
{
    std::vector<ItemContainer> items;
    for (auto const* item : Master::ShopPackProductItemMaster::GetByPackId(pack.packId))
        items.emplace_back(item->itemType, item->itemId, item->amount);
    return items;
}

bool IsOver(Master::ShopPackProductRecord const& pack)
{
    return pack.EndDate() != UnixEpoch && ServerClock::NetworkDate() > pack.EndDate();
}

bool IsSoldOut(ShopProduct<Master::ShopPackProductRecord> const& pack)
{
    return Master::LeftToBuy(pack.master.purchaseLimit, pack.times) == 0 || IsOver(pack.master);
}

bool CheckUpdate(ShopTabType tab)
{
    auto seen = LocalDataModel::Get<LocalData::UserShopData>();
    if (tab == ShopTabType::Diamond || tab == ShopTabType::Utility)
        return ContentOf(tab) != seen->GetShopHash(int(tab));
    auto const time = seen->GetShopTime(int(tab));
    auto const latest = LatestNews(tab);
    return latest == DateTime() ? time <= 0 && tab != ShopTabType::Recommend : std::chrono::floor<std::chrono::seconds>(latest.ToUnix()).count() >= time;
}

void ClearUpdate(ShopTabType tab)
{
    auto seen = LocalDataModel::Get<LocalData::UserShopData>();
    seen->SetShopTime(int(tab), ServerClock::NetworkTime());
    seen->SetShopHash(int(tab), ContentOf(tab));
    seen->Save();
}

bool HasNews()
{
    return std::ranges::any_of(NamesOf(ShopTabType()), [](auto const& tab) { return CheckUpdate(tab.value); });
}

}
