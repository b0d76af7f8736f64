#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

/// What was won in the last battle, or in a run that went on in the background.
struct ActionPartResultItemSceneArgument : SceneArgumentOf<Scenes::BattleResult_ActionPartResult_Item>
{
    ActionPartResultItemSceneArgument() { bgmMasterId = Sounds::Bgm_BattleResult; }

    std::function<void()> onPrepareCallback;
    bool isBackgroundRepeatResult = false;
};

}
