// The shops. What was bought is in the player's records when an operation returns. `box` in a reply says that there was no room
// for it, so that it lies in the present box.
// A refused purchase has been told when it returns, but for those of the phone's store: `Fatal` is for the shop to tell, what was paid is restored.
#pragma once

#include "api/PhoneStore.h"
#include "api/ShopRecords.h"
#include "api/SyncApi.h"

namespace ziz {

class ShopApi : public virtual SyncApi
{
public:
    /// For real money. Cancel if the player changed his mind in the store.
    Task<Reply<SHOP_PURCHASE_RES>> ShopDiaPurchase(int billingItemId);
    Task<Reply<SHOP_PURCHASE_RES>> ShopSubscriptionPurchase(int productId);
    /// Some packs are sold for dia.
    Task<Reply<SHOP_PURCHASE_RES>> ShopPackPurchase(int productId);

    /// Brings what the player has paid for and never got. False if there was nothing.
    Task<bool> restorePurchase();

    /// A gift for all that he has bought so far.
    Task<Reply<SHOP_ITEM_PURCHASE_RES>> ShopDiaPresent(int presentId);
    Task<Reply<SHOP_ITEM_PURCHASE_RES>> ShopPointPurchase(int productId, int amount);
    Task<Reply<SHOP_ITEM_PURCHASE_RES>> ShopMoneyPurchase(int productId, int amount = 1);
    Task<Result> ShopUtilityPurchase(int productId, int times);
    Task<Result> ShopAlmightyTicketPurchase(int amount);
    /// New products for money. NotEnoughDia or TimesOfLimit before anything is sent.
    Task<Result> ShopMoneyRefresh();

    Task<Reply<SHOP_ITEM_PURCHASE_RES>> EventShopPurchase(int eventShopItemId, int count);

private:
    using Purchase = Task<Reply<SHOP_PURCHASE_RES>>;

    /// What the store calls a product, and where the server gives it out.
    struct Order
    {
        std::string sku;
        std::string path;
        int id = 0;
        std::string productId;
        int yen = 0;
    };
    template <class Product>
    static Order OrderOf(Product const& product, std::string_view path);
    static std::optional<Order> FindOrder(std::string_view sku);

    /// To those who measure what players do, once the store has confirmed it: each purchase counts once.
    static void TellOfPurchase(Order const& order, std::string receipt);
    Purchase BuyInStore(Order order);
    Purchase Redeem(Order order, std::string receipt, bool isRetry);
};

}
