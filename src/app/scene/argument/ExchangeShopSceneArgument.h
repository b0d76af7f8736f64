#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct ExchangeShopSceneArgument : SceneArgumentOf<Scenes::ExchangeShop_ExchangeShop>
{
    int eventId = 0;   ///< 0: a point shop
    int tabId = 0;     ///< of a point shop: 1 for recycle points, above for fragments
    int bannerId = 0;  ///< 0: that of the tab
};

}
