#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct TitleSceneArgument : SceneArgumentOf<Scenes::Title>
{
    std::vector<Scenes> PreLoadScenes() const override { return {Scenes::Home}; }

    bool initial = false;           ///< by the boot scene
    bool reboot = false;            ///< after a reset
    bool tutorialDownload = false;  ///< by the tutorial's download step
};

}
