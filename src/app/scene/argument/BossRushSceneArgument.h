#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

struct BossRushSceneArgument : SceneArgumentOf<Scenes::BossRush>
{
    BossRushSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    std::optional<Scenes> fromScene;
    int bossRushId = -1;
    int bossRushQuestId = -1;  ///< whose tab opens first
    int lastScore = 0;         ///< before the battle just fought; -1 shows no rewards
    std::function<void()> onLeaveCallback;
};

}
