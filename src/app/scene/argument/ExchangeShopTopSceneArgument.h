#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// The list of exchange shops.
struct ExchangeShopTopSceneArgument : SceneArgumentOf<Scenes::ExchangeShop_ExchangeShopTop>
{
};

}
