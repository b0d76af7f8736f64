#pragma once

#include "platform/Enum.h"

namespace ziz {

/// The tabs of the shop, from the first.
ENUM(ShopTabType, Recommend, Diamond, SpecialPack, Pack, Utility, Money, Subscription)

}
