#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/BattleSceneArgument.h"
#include "battle/flow/BattleManager.h"
#include "framework/device/StayAwake.h"

namespace ziz {

/// The battle of the running quest, from the landing to its report. Without a quest, a sample squad fights a stage and goes home.
class BattleScene : public SceneBase<BattleSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    void OnUpdate() override;
    void OnDestroy() override { EndBattle(); }
    /// One battle may follow on another, with no screen between them.
    void EndBattle();

    Own<Battle::BattleContext> battle;
    std::optional<Battle::BattleManager> manager;
    std::optional<Modules::StayAwake> awake;  ///< the squad may fight for minutes without a touch
    bool hasEntered = false;
};

}
