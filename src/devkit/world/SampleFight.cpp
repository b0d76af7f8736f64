#include "devkit/world/SampleFight.h"

#include "battle/Duel.h"
#include "battle/effects/BattleCameras.h"
#include "battle/enemies/EnemyManager.h"
#include "battle/units/Squad.h"
#include "platform/Clock.h"
#include "platform/world/Stage.h"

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

void SampleFight::Start(int stageId, int level)
{
    auto setup = Battle::BattleSetup::OfStage(stageId);
    setup.SetSquad(Battle::FirstSquad(level, level));
    setup.stories.clear();
    setup.isAutoMove = setup.isAutoSkill = true;
    auto const background = setup.stage.background.substr(setup.stage.background.find('_') + 1);
    Object().Add<platform::Stage>().stage = StageData::Load(ContentPath(fmt::format("world/stages/{}.tree", background)));

    battle = Make<Battle::BattleContext>(std::move(setup), 7u);
    battle->world = Object();
    battle->units = std::make_unique<Battle::Squad>(*battle);
    battle->enemies = std::make_unique<Battle::EnemyManager>(*battle);
    battle->camera = std::make_shared<Battle::BattleCameras>(*battle);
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
