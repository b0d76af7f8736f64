#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"
#include "master/quest/Difficulty.h"

namespace ziz {

struct StageSelectSceneArgument : SceneArgumentOf<Scenes::Quest_StageSelect>
{
    StageSelectSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    std::function<void()> onPrepareCallback;
    int chapterId = 0;  ///< 0: the one with the next stage
    Difficulty difficulty = Difficulty::Normal;
};

}
