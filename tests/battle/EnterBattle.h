// Leads a battle that a test has put into a world to its first moment. From then on the test updates it with each frame.
#pragma once

#include "battle/Duel.h"
#include "battle/flow/BattleManager.h"
#include "platform/Frame.h"

namespace ziz::Battle {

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

}
