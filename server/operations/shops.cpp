// What the shops have, and what a player buys there.
#include "api/ShopRecords.h"
#include "api/SyncRecords.h"
#include "data/GameDay.h"
#include "data/guide/ShopOffers.h"
#include "master/event/Event.h"
#include "master/shop/Billing.h"
#include "master/shop/Shop.h"
#include "server/Belongings.h"
#include "server/GameDays.h"
#include "server/Missions.h"
#include "server/Offer.h"
#include "server/Rewards.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"
#include "utility/Hash.h"

namespace server {

namespace {

SHOP_BILLING_INFO_RES Billing(PlayerView const& player)
{
    return {OnOffer<Master::BillingItemMaster>(), player.data.userShopBilling.data, player.data.userShopDiaPresent.data};
}

SHOP_PACK_INFO_RES Packs(PlayerView const& player)
{
    return {OnOffer<Master::ShopPackProductMaster>(), OnOffer<Master::ShopPackProductItemMaster>(), player.data.userShopPack.data};
}

/// What a player finds for money, until the next game day or until he asks for other goods.
std::vector<int> MoneyGoods(PlayerData const& player)
{
    constexpr size_t shelves = 6;
    auto ids = OnOffer<Master::ShopMoneyProductMaster>();
    auto const day = std::chrono::floor<std::chrono::days>(GameDay(ServerClock::NetworkDate()).ToUnix()).count();
    auto const draw = [&](int id) { return Md5(fmt::format("{} {} {} {}", player.userStatusData.id, day, player.userStatusData.shopMoneyRefreshCount, id)); };
    std::ranges::sort(ids, {}, draw);
    ids.resize(std::min(ids.size(), shelves));
    std::ranges::sort(ids);
    return ids;
}

SHOP_MONEY_INFO_RES ForMoney(PlayerView const& player)
{
    return {MoneyGoods(player.data), player.data.userShopMoney.data};
}

SHOP_POINT_INFO_RES ForPoints(PlayerView const& player)
{
    return {OnOffer<Master::ShopPointProductMaster>(), player.data.userPointShopPurchase.data};
}

SHOP_SUBSCRIPTION_INFO_RES Subscriptions(PlayerView const& player)
{
    return {OnOffer<Master::ShopSubscriptionProductMaster>(), player.data.userShopSubscription.data};
}

SHOP_UTILITY_INFO_RES Utilities(PlayerView const& player)
{
    return {OnOffer<Master::ShopUtilityProductMaster>(), player.data.userShopUtility.data};
}

/// The player's record of a product, with an id and an owner where it has them.
template <class Table>
typename Table::Record& PurchaseOf(PlayerData& player, Table& table, typename Table::Key const& product)
{
    auto record = table.GetOrAdd(product);
    if (record->id == 0)
        record->id = int(table.data.size());
    if constexpr (requires { record->userId; })
        record->userId = player.userStatusData.id;
    if constexpr (requires { record->purchaseDate; })
        record->purchaseDate = ServerDate(ServerClock::NetworkDate());
    return *record;
}

constexpr int mostAtOnce = 10'000;  // so that no sum gets too large

void CountUp(int& times, int amount, int limit)
{
    if (amount < 1 || amount > mostAtOnce)
        throw Refusal(Code::Malformed, fmt::format("1 to {} can be bought at once", mostAtOnce));
    if (auto const left = Master::LeftToBuy(limit, times); left && amount > *left)
        throw Refusal(Code::SoldOut, "the player has had his share of this");
    times += amount;
}

template <class Master>
typename Master::Record const& Offered(int id)
{
    auto const& row = Known<Master>(id);
    if (!IsOnOffer(row))
        throw Refusal(Code::Malformed, "this is not sold now");
    return row;
}

/// Gives the goods for a purchase of the phone's store, and says that the receipt is good. One that comes again has been given out.
template <class Give>
SHOP_PURCHASE_RES Redeem(Player& player, std::string const& text, std::string const& sku, Give give)
{
    SHOP_PURCHASE_RES reply;
    reply.receiptResult = SHOP_PURCHASE_RES::ReceiptRejected;
    auto const receipt = player.game.storeSeal.Read(text);
    if (!receipt || receipt->productId != sku)
        return reply;
    auto const state = player.game.receipts.Redeem(receipt->orderId, player.id);
    if (state == Receipts::State::Rejected)
        return reply;
    reply.receiptResult = SHOP_PURCHASE_RES::ReceiptOk;
    if (state == Receipts::State::New)
        reply.box = give();
    return reply;
}

/// Presents come with all that was ever paid.
void PromisePresents(PlayerData& player)
{
    for (auto const* present : Master::ShopDiaPresentMaster::GetAllRecords())
        if (player.userStatusData.diaPurchaseTotal >= present->diaPaid)
        {
            auto& record = PurchaseOf(player, player.userShopDiaPresent, present->id);
            record.status = std::max<int>(record.status, UserShopDiaPresent::Ready);
        }
}

SHOP_PURCHASE_RES BuyDia(Player& player, SHOP_BILLING_PURCHASE_REQ const& request)
{
    auto const& product = Known<Master::BillingItemMaster>(request.billingItemId);
    return Redeem(player, request.receipt, product.Sku(), [&] {
        auto& status = player.data.userStatusData;
        status.diaPaid += product.diaPaidAmount;
        int& times = PurchaseOf(player.data, player.data.userShopBilling, product.id).times;
        status.diaFree += product.diaFreeAmount + data::rt::FirstPurchaseBonus(product, times);
        status.diaPurchaseTotal += product.diaPaidAmount;
        status.diaPurchaseMonth += product.diaPaidAmount;
        times += 1;
        PromisePresents(player.data);
        return false;
    });
}

bool GivePack(PlayerData& player, Master::ShopPackProductRecord const& pack)
{
    bool isInBox = false;
    for (auto const* item : Master::ShopPackProductItemMaster::GetByPackId(pack.packId))
        isInBox |= GiveOrSend(player, GoodsOf(*item)).isInBox;
    return isInBox;
}

SHOP_PURCHASE_RES BuyPack(Player& player, SHOP_PACK_PURCHASE_REQ const& request)
{
    auto const& pack = Known<Master::ShopPackProductMaster>(request.packProductId);
    auto& times = PurchaseOf(player.data, player.data.userShopPack, pack.id).times;
    if (pack.billingType == BillingType::Store)
        return Redeem(player, request.receipt, pack.Sku(), [&] {
            times += 1;  // it is paid for, whatever the limit
            return GivePack(player.data, pack);
        });

    Offered<Master::ShopPackProductMaster>(pack.id);
    if (!pack.IsOpenAt(player.data.userStatusData.playerLevel))
        throw Refusal(Code::Malformed, "the player's level is too low");
    CountUp(times, 1, pack.purchaseLimit);
    Pay(player.data, pack.billingType, pack.price);
    SHOP_PURCHASE_RES reply;
    reply.box = GivePack(player.data, pack);
    return reply;
}

SHOP_PURCHASE_RES Subscribe(Player& player, SHOP_SUBSCRIPTION_PURCHASE_REQ const& request)
{
    auto const* product = Master::ShopSubscriptionProductMaster::First(&Master::ShopSubscriptionProductRecord::productId, request.subscriptionProductId);
    if (!product)
        throw Refusal(Code::Malformed, "there is no such subscription");
    return Redeem(player, request.receipt, product->Sku(), [&] {
        auto& contract = PurchaseOf(player.data, player.data.userShopSubscription, product->productId);
        contract.amount += 1;
        if (contract.isContract)  // today's goods have come; the new days follow the old ones
        {
            contract.lastPurchasedDate = ServerDate(contract.lastPurchasedDate.Date() + SubscriptionLasts);
            return false;
        }
        contract.isContract = true;
        contract.lastPurchasedDate = ServerDate(ServerClock::NetworkDate());
        SendSubscribed(player.data, *product);
        return true;
    });
}

SHOP_ITEM_PURCHASE_RES Deliver(PlayerData& player, Goods const& goods)
{
    auto const delivery = GiveOrSend(player, goods);
    SHOP_ITEM_PURCHASE_RES reply;
    reply.item = {delivery.goods};
    reply.box = delivery.isInBox;
    return reply;
}

SHOP_ITEM_PURCHASE_RES TakePresent(Player& player, SHOP_DIA_PRESENT_PURCHASE_REQ const& request)
{
    auto const& present = Known<Master::ShopDiaPresentMaster>(request.presentId);
    auto const record = player.data.userShopDiaPresent.Get(present.id);
    if (!record || record->status != UserShopDiaPresent::Ready)
        throw Refusal(Code::Malformed, "this present is not there for the player");
    record->status = UserShopDiaPresent::Received;
    record->acquiredDate = ServerDate(ServerClock::NetworkDate());
    return Deliver(player.data, GoodsOf(present));
}

SHOP_ITEM_PURCHASE_RES Trade(PlayerData& player, Goods const& one, int amount)
{
    Count(player, Deed::Trade);
    return Deliver(player, {one.itemType, one.itemId, one.amount * amount});
}

SHOP_ITEM_PURCHASE_RES BuyForPoints(Player& player, SHOP_PRODUCT_PURCHASE_REQ const& request)
{
    auto const& product = Offered<Master::ShopPointProductMaster>(request.productId);
    CountUp(PurchaseOf(player.data, player.data.userPointShopPurchase, product.id).times, request.amount, product.purchaseLimit);
    Pay(player.data, product.billingType, int64_t(product.price) * request.amount, product.billingTypeId);
    return Trade(player.data, {product.itemType, product.itemId, product.itemAmount}, request.amount);
}

SHOP_ITEM_PURCHASE_RES BuyForMoney(Player& player, SHOP_PRODUCT_PURCHASE_REQ const& request)
{
    auto const& product = Offered<Master::ShopMoneyProductMaster>(request.productId);
    if (std::ranges::count(MoneyGoods(player.data), product.id) == 0)
        throw Refusal(Code::Malformed, "the player doesn't find this today");
    CountUp(PurchaseOf(player.data, player.data.userShopMoney, product.id).times, request.amount, product.limit);
    Pay(player.data, BillingType::Money, int64_t(product.priceMoney) * request.amount);
    return Trade(player.data, {ItemContainerType::Item, product.itemId, product.amount}, request.amount);
}

ChangedRecords RefillForMoney(Player& player)
{
    auto& count = player.data.userStatusData.shopMoneyRefreshCount;
    CountUp(count, 1, Master::DiaPricingMaster::Current().shopMoneyRefreshLimit);
    Pay(player.data, BillingType::Dia, Master::ShopMoneyRefreshPriceMaster::GetPrice(count));
    player.data.userShopMoney.data.clear();
    return {};
}

ChangedRecords BuyUtility(Player& player, SHOP_UTILITY_PURCHASE_REQ const& request)
{
    auto const& product = Known<Master::ShopUtilityProductMaster>(request.utilityProductId);
    auto& purchases = player.data.userShopUtility;
    auto record = purchases.First(&UserShopUtility::masterId, product.id);
    if (!record)
    {
        record = std::make_shared<UserShopUtility>();
        record->masterId = product.id;
        record->userId = player.id;
        purchases.apend(record);
    }
    record->purchaseDate = ServerDate(ServerClock::NetworkDate());
    CountUp(record->times, request.times, product.limit);
    Pay(player.data, BillingType::Dia, int64_t(product.priceDia) * request.times);
    AddUtility(player.data, product, request.times);
    return {};
}

ChangedRecords BuyAlmightyTickets(Player& player, SHOP_ALMIGHTYTICKET_PURCHASE_REQ const& request)
{
    auto const& pricing = Master::DiaPricingMaster::Current();
    CountUp(player.data.userStatusData.almightyTicketCount, request.amount, pricing.almightyTicketLimit);
    Pay(player.data, BillingType::Dia, int64_t(pricing.almightyTicketPrice) * request.amount);
    GiveItem(player.data, player.game.constants.questAlmighty, request.amount);
    return {};
}

SHOP_ITEM_PURCHASE_RES BuyInEvent(Player& player, EVENT_SHOP_PURCHASE_REQ const& request)
{
    auto const& item = Known<Master::EventShopItemMaster>(request.eventShopItemId);
    auto const& event = Known<Master::EventMaster>(item.eventId);
    Offered<Master::EventShopMaster>(item.eventShopId);
    auto const purchase = player.data.userShopItems.GetOrAdd(item.id);
    purchase->eventId = item.eventId;
    purchase->eventShopId = item.eventShopId;
    CountUp(purchase->purchaseCount, request.count, item.purchaseLimit);
    PayEventPoints(player.data, event.eventPointId1, int64_t(item.price) * request.count);
    return Trade(player.data, {item.itemType, item.itemId, item.itemAmount}, request.count);
}

}

Operations ShopOperations()
{
    static constexpr Operation operations[] = {
        On<BuyInEvent>("event/shop/purchase"),
        On<BuyAlmightyTickets>("shop/almighty/purchase"),
        On<Billing>("shop/billing/info"),
        On<BuyDia>("shop/billing/purchase"),
        On<TakePresent>("shop/dia/present/receive"),
        On<ForMoney>("shop/money/info"),
        On<BuyForMoney>("shop/money/purchase"),
        On<RefillForMoney>("shop/money/refresh"),
        On<Packs>("shop/pack/info"),
        On<BuyPack>("shop/pack/purchase"),
        On<ForPoints>("shop/point/info"),
        On<BuyForPoints>("shop/point/purchase"),
        On<Subscriptions>("shop/subscription/info"),
        On<Subscribe>("shop/subscription/purchase"),
        On<Utilities>("shop/utility/info"),
        On<BuyUtility>("shop/utility/purchase"),
    };
    return operations;
}

}
