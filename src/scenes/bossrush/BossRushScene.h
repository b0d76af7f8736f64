// Battles against bosses, for points.
#pragma once

#include "app/scene/SceneBase.h"
#include "scenes/bossrush/BossRushView.h"

namespace ziz {

class BossRushScene : public SceneBase<BossRushSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    /// What the last battle has earned, once the player has read the help.
    Task<> ShowRewards();
    static Task<> LeaveClosed();

    Ref<BossRushView> view;
};

}
