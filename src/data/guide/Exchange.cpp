#include "data/guide/Exchange.h"

#include "data/GameDay.h"
#include "data/quest/EventData.h"
#include "data/runtime/RuntimeData.h"
#include "data/runtime/ShopProducts.h"
#include "data/system/ServerClock.h"
#include "data/user/UserData.h"

namespace data::rt {

ItemContainer PriceIn(BillingType kind, int amount, int itemId)
{
    switch (kind)
    {
    case BillingType::Dia: return {ItemContainerType::Dia, 0, amount};
    case BillingType::DiaPaid: return {ItemContainerType::DiaPaid, 0, amount};
    case BillingType::Money: return {ItemContainerType::Money, 0, amount};
    case BillingType::RecyclePoint: return {ItemContainerType::RecyclePoint, 0, amount};
    case BillingType::MultiPurposeFragment: return {ItemContainerType::Item, itemId, amount};
    default: return {};
    }
}

std::vector<ExchangeOffer> OffersOfShop(int bannerId)
{
    auto const now = ServerClock::NetworkDate();
    std::vector<ExchangeOffer> offers;
    for (auto const& [row, times] : ShopProducts::ForPoints())
        if (row.bannerId == bannerId && row.StartDate() <= now && now <= row.EndDate())
            offers.push_back({.id = row.id, .name = row.productName, .goods{row.itemType, row.itemId, row.itemAmount},
                              .price = PriceIn(row.billingType, row.price, row.billingTypeId), .limit = row.purchaseLimit, .times = times,
                              .resetType = row.resetType, .end = row.EndDate()});
    return offers;
}

std::vector<ExchangeOffer> OffersOfEvent(int eventId)
{
    std::vector<ExchangeOffer> offers;
    auto const shop = RuntimeData::Instance()->eventGroupData.GetEventShopData(eventId);
    auto const& event = Master::OrDefault(Master::EventMaster::GetById(eventId));
    if (!shop)
        return offers;
    for (auto const& product : shop->Products)
        offers.push_back({.id = product.master.id, .eventId = eventId, .name = product.Item().Name(), .goods = product.Item(),
                          .price{ItemContainerType::EventPoint, event.eventPointId1, product.master.price, eventId},
                          .limit = product.master.purchaseLimit, .times = product.times, .end = event.ShopEndDate()});
    return offers;
}

DateTime NextPointRefresh()
{
    auto const told = UserData::Instance()->shopLineup.nextPointRefresh.Date();
    return told == DateTime() ? DailyNextTime(ServerClock::NetworkDate()) : told;
}

}
