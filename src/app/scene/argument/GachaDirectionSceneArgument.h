#pragma once

#include "app/scene/SceneArgument.h"
#include "app/scene/argument/GachaDraw.h"

namespace ziz {

/// The show around what was drawn.
struct GachaDirectionSceneArgument : SceneArgumentOf<Scenes::Gacha_GachaDirection>
{
    std::vector<Scenes> PreLoadScenes() const override { return {Scenes::Gacha_GachaResult}; }

    GachaDraw draw;
    int transitionType = 0;  ///< 1: a pilot won in a battle
    std::optional<int64_t> characterMasterId;
    std::function<void()> onPrepareCallback;
    std::function<void()> onLeaveCallback;
};

}
