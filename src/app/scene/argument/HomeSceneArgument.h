#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

struct HomeSceneArgument : SceneArgumentOf<Scenes::Home>
{
    HomeSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }
    std::vector<Scenes> PreLoadScenes() const override { return {Scenes::Quest_QuestTop}; }

    /// Logs the player in first.
    bool requireUserLogin = false;
};

}
