#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct DamageReportSceneArgument : SceneArgumentOf<Scenes::BattleResult_DamageReport>
{
    std::optional<Scenes> fromScene;
    std::function<void()> onPrepareCallback;
};

}
