#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct SkillReinforcementSceneArgument : SceneArgumentOf<Scenes::Hunger_SkillReinforcement>
{
    std::optional<Scenes> fromScene;
    /// Hands the unit to the view.
    std::function<void()> onPrepareCallback;
    std::function<void(bool isChanged)> onLeaveCallback;
};

}
