// What several tests do to a battle.
#pragma once

#include "battle/Duel.h"
#include "battle/flow/BattleManager.h"
#include "platform/Frame.h"
#include "rules/EnemyDamageCalcParams.h"

namespace ziz::Battle {

/// Leads one that is in a world to its first moment. From then on the test updates it with each frame.
inline std::unique_ptr<BattleManager> EnterBattle(BattleContext& battle)
{
    auto const preparation = BattleManager::Prepare(battle);
    for (int i = 0; i < 10 && !preparation.IsDone(); ++i)
        GetFrame().Run(Duel::FrameTime);
    auto manager = std::make_unique<BattleManager>(battle);
    manager->OnTransition();
    manager->GameEnter();
    return manager;
}

/// All enemies on the field.
inline void Paralyse(BattleContext const& battle, bool isOn)
{
    Buff const paralysis = std::make_shared<BuffParam>(BuffParam{.parameterID = SkillParameterKind::Paralysis, .values = {1}, .isPending = false});
    for (auto* enemy : battle.enemies->Enemies())
        enemy->Record().buffs.Collect({&paralysis, isOn ? 1u : 0u});
}

}
