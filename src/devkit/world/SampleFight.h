// A whole battle of a stage, seen from the start: the real enemies and cameras, without a HUD.
#pragma once

#include "battle/flow/BattleManager.h"

namespace ziz::devkit {

class SampleFight : public Component
{
public:
    /// It fights below this object, on the stage's own ground.
    void Start(Battle::BattleSetup setup);

    Battle::BattleContext& Battle() { return *battle; }

private:
    void OnUpdate() override;
    void OnDestroy() override;

    Own<Battle::BattleContext> battle;
    std::optional<Battle::BattleManager> manager;
};

}
