// What the player gets for points, for fragments and for what he has gathered in an event.
#pragma once

#include "data/runtime/ItemContainer.h"
#include "master/shop/Shop.h"

namespace data::rt {

/// What pays so much of this kind; `itemId` is the item where that is one.
ItemContainer PriceIn(BillingType kind, int amount, int itemId = 0);

/// One thing of an exchange shop.
struct ExchangeOffer
{
    int id = 0;           ///< of its product
    int eventId = 0;      ///< 0: it is to be had for points
    std::string name;
    ItemContainer goods;  ///< what one exchange brings
    ItemContainer price;  ///< what it costs
    int limit = 0;        ///< 0: any number
    int times = 0;        ///< exchanged so far
    ResetType resetType{};
    DateTime end;

    /// None: any number.
    std::optional<int> Left() const { return Master::LeftToBuy(limit, times); }
    bool IsSoldOut() const { return Left() == 0; }
};

/// What the shop with this banner sells for points now.
std::vector<ExchangeOffer> OffersOfShop(int bannerId);
std::vector<ExchangeOffer> OffersOfEvent(int eventId);

/// When the shops for points are filled up again.
DateTime NextPointRefresh();

}
