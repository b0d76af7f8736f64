#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

struct ExpeditionSceneArgument : SceneArgumentOf<Scenes::Expedition>
{
    ExpeditionSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    std::optional<Scenes> fromScene;
    std::map<int, std::array<int64_t, 4>> teams;  ///< who stands ready when the screen opens, by expedition
    std::function<void()> onLeaveCallback;
};

}
