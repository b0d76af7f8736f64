#pragma once

#include "app/scene/SceneArgument.h"
#include "app/scene/argument/GachaDraw.h"

namespace ziz {

struct GachaResultSceneArgument : SceneArgumentOf<Scenes::Gacha_GachaResult>
{
    GachaDraw draw;
    std::function<void()> onPrepareCallback;
};

}
