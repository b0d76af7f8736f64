// What the shop sells, told alike for all that it sells.
#pragma once

#include "data/runtime/ShopProducts.h"

namespace data::rt {

struct ShopOffer
{
    BillingProductKind kind{};
    int id = 0;                           ///< of its product
    std::string name, note;
    std::string subtitle;                 ///< where it is bought; none: the note
    std::string picture, largePicture;    ///< paths; none: its goods are shown
    std::vector<ItemContainer> contents;  ///< what one purchase brings
    std::vector<std::string> titles;      ///< of the contents, where they don't go by their own names
    ItemContainer price;                  ///< of one, where the game's own currencies pay
    int yen = 0;                          ///< 0: it isn't sold for real money
    std::optional<int> left;              ///< none: any number
    std::string limit, mark, timeLeft;
    std::string barred;                   ///< why the player can't buy it: "売り切れ"
    std::string terms, termsPage;         ///< of what renews itself: the player has to agree to them
    int priority = 0;                     ///< the highest comes first

    std::string heldCaption;              ///< of what can be bought several times at once
    int64_t held = 0;                     ///< so many has the player now
    int adds = 0;                         ///< and so many more by each; 0: only one at a time
};

/// What stands behind one tab, or behind one of the tabs within it.
struct ShopPage
{
    std::string title;
    std::vector<ShopOffer> offers;
};

std::vector<ShopPage> ShopPages(ShopTabType tab);

/// As it is now; none if it is no longer sold.
std::optional<ShopOffer> FindShopOffer(BillingProductKind kind, int productId);

/// The ingots that come on top with the first purchase.
int FirstPurchaseBonus(Master::BillingItemRecord const& product, int times);

}
