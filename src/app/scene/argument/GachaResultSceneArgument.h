#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct GachaResultSceneArgument : SceneArgumentOf<Scenes::Gacha_GachaResult>
{
    std::function<void()> onPrepareCallback;
};

}
