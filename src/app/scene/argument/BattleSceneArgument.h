#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct BattleSceneArgument : SceneArgumentOf<Scenes::Battle>
{
    BattleSceneArgument()
    {
        displayLetterBox = false;
        displayTips = true;
        changeResolution = true;
    }

    std::function<void()> onPrepareCallback;
};

}
