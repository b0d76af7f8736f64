#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"
#include "master/Enums.h"

namespace ziz {

struct MissionSceneArgument : SceneArgumentOf<Scenes::Mission>
{
    MissionSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    std::optional<Scenes> fromScene;
    MissionType missionType = MissionType::Daily;
    int eventId = 0;
};

}
