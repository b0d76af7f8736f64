#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// The map of a quest.
struct SimulationSceneArgument : SceneArgumentOf<Scenes::Simulation>
{
    std::vector<Scenes> PreLoadScenes() const override { return {Scenes::Battle}; }

    /// Logs the player in first.
    bool requireUserLogin = false;
    /// Shows what the last battle has changed there.
    bool isFromBattle = false;
    std::function<void()> onPrepareCallback;
};

}
