#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

struct StageSelectSceneArgument : SceneArgumentOf<Scenes::Quest_StageSelect>
{
    StageSelectSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    std::function<void()> onPrepareCallback;
    int chapterId = 0;  ///< 0: the one with the next stage
};

}
