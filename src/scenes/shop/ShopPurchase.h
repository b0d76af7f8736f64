// What happens between the player's "yes" and his goods.
#pragma once

#include "data/guide/ShopOffers.h"

namespace ziz {

struct ShopPurchase
{
    bool isDone = false;
    std::vector<Goods> received;  ///< where nobody could know them before
    bool isInBox = false;         ///< there was no room for all
};

/// Whether the player can still buy it. He is told if he came too late.
Task<bool> IsStillSold(data::rt::ShopOffer offer);

/// Pays and brings the goods. Why it wasn't done has been told when it returns.
Task<ShopPurchase> BuyOffer(data::rt::ShopOffer offer, int count);

/// Brings what was paid for and never came, and tells so. False if there was nothing.
Task<bool> RestorePurchases();

}
