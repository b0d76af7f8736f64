#include "devkit/world/SampleFight.h"

#include "battle/SeenBattle.h"
#include "platform/Clock.h"

namespace ziz::devkit {

namespace {

Task<> Run(Battle::BattleContext& battle, std::optional<Battle::BattleManager>& manager)
{
    bool const isReady = co_await Battle::BattleManager::Prepare(battle);
    if (!isReady)
        co_return;
    manager.emplace(battle);
    manager->OnTransition();
    manager->GameEnter();
}

}

void SampleFight::Start(Battle::BattleSetup setup)
{
    Battle::AddStage(Object(), setup.stage);

    battle = Make<Battle::BattleContext>(std::move(setup), 7u);
    Battle::PutInWorld(*battle, Object());
    Run(*battle, manager).Forget();
}

void SampleFight::OnUpdate()
{
    if (manager)
        manager->Update(GetClock().delta);
}

void SampleFight::OnDestroy()
{
    manager.reset();
    battle = nullptr;
}

}
