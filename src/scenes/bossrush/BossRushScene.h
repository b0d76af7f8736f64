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
    /// Once the player has read the help: what there is to earn if the scores have begun anew, and what the last battle has earned.
    Task<> ShowRewards();
    Task<> ShowNewRewards();
    static Task<> LeaveClosed();

    Ref<BossRushView> view;
    bool isScoreKnown = false;
};

}
