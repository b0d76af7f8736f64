#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"
#include "master/quest/Difficulty.h"

namespace ziz {

struct StageSelectSceneArgument : SceneArgumentOf<Scenes::Quest_StageSelect>
{
    StageSelectSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    std::function<void()> onPrepareCallback;
    int chapterId = 1;
    Difficulty difficulty = Difficulty::Normal;
};

}
