#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct GachaPickupCharacterSceneArgument : SceneArgumentOf<Scenes::Gacha_GachaPickupCharacter>
{
    std::optional<Scenes> fromScene;
    int gachaId = -1;
    std::function<void()> onPrepareCallback;
};

}
