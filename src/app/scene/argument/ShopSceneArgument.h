#pragma once

#include "app/scene/SceneArgument.h"
#include "data/ShopTabType.h"

namespace ziz {

struct ShopSceneArgument : SceneArgumentOf<Scenes::Shop>
{
    ShopTabType tabType = ShopTabType::Diamond;
    int productId = 0;  ///< the one to be seen first
    std::function<void()> onPrepareCallback;
    std::function<void()> onEnterCallback;
    std::function<void()> onLeaveCallback;
};

}
