#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

struct ExpeditionSceneArgument : SceneArgumentOf<Scenes::Expedition>
{
    ExpeditionSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    std::optional<Scenes> fromScene;
    std::function<void()> onLeaveCallback;
};

}
