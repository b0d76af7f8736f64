#include "master/Tables.h"
#include "master/item/Item.h"
#include "master/shop/Billing.h"
#include "master/shop/Gacha.h"

namespace ziz::Master {

Tables NewShopTables()
{
    return NewTables<BillingItemMaster, DiaPricingMaster, ExchangeShopBannerMaster, GachaBannerMaster, GachaMaster, GachaLineupMaster,
                     GachaProbabilityMaster, GachaExchangeItemsMaster, ItemMaster, ItemDescriptionMaster, ItemIllustSetMaster,
                     ItemNameMaster, ItemRandomPresentBoxMaster, ObtainMaster, ShopDiaPresentMaster, ShopMessageMaster,
                     ShopMoneyProductMaster, ShopMoneyRefreshPriceMaster, ShopPackProductMaster, ShopPackProductItemMaster,
                     ShopPackSpecialTabMaster, ShopPointProductMaster, ShopRecommendProductMaster, ShopSubscriptionProductMaster,
                     ShopSubscriptionRewardMaster, ShopSubscriptionTextMaster, ShopUtilityProductMaster>();
}

}
