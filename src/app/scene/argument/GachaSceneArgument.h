#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct GachaSceneArgument : SceneArgumentOf<Scenes::Gacha_Gacha>
{
    std::optional<Scenes> fromScene;
    int gachaId = -1;
};

}
