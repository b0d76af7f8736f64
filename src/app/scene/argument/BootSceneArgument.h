#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct BootSceneArgument : SceneArgumentOf<Scenes::Boot>
{
    BootSceneArgument() { displayLetterBox = false; }
    std::vector<Scenes> PreLoadScenes() const override { return {Scenes::Title}; }
};

}
