#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

struct CategoryTowerSceneArgument : SceneArgumentOf<Scenes::Quest_CategoryTower>
{
    CategoryTowerSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    int hiveId = 0;
    std::function<void()> onPrepareCallback;
};

}
