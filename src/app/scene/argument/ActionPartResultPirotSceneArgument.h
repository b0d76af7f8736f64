#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// What the pilots learnt in the last battle, or in a run that went on in the background.
struct ActionPartResultPirotSceneArgument : SceneArgumentOf<Scenes::BattleResult_ActionPartResult_Pirot>
{
    std::function<void()> onPrepareCallback;
    bool isBackgroundRepeatResult = false;
    int backgroundRepeatResultIndex = 0;  ///< which squad of that run, 0 or 1
};

}
