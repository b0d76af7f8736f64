#include "scenes/battle/BattleScene.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "battle/Duel.h"
#include "battle/QuestBattleHost.h"
#include "battle/effects/BattleCameras.h"
#include "battle/enemies/EnemyManager.h"
#include "battle/units/Squad.h"
#include "data/quest/BattleData.h"
#include "data/runtime/RuntimeData.h"
#include "platform/Clock.h"
#include "platform/ui/Canvas.h"
#include "platform/world/Stage.h"
#include "scenes/battle/FieldHud.h"

#include <random>

namespace ziz {

namespace {

class StageHost final : public Battle::QuestBattleHost
{
public:
    StageHost(SceneObject& world, bool isSample) : world(world), isSample(isSample) {}

    Task<> LoadStage(Master::BattleStageRecord const& stage) override
    {
        auto const name = stage.background.substr(stage.background.find('_') + 1);
        world->Add<platform::Stage>().stage = StageData::Load(ContentPath(fmt::format("world/stages/{}.tree", name)));
        co_return;
    }

    Task<> Finish(Battle::BattleReport report) override
    {
        if (!isSample)
            return QuestBattleHost::Finish(std::move(report));
        SceneManager::Open<HomeSceneArgument>();
        return {};
    }

private:
    Ref<SceneObject> world;
    bool isSample;
};

Battle::BattleSetup SampleSetup()
{
    constexpr int stage = 1012, level = 10;
    auto setup = Battle::BattleSetup::OfStage(stage);
    setup.SetSquad(Battle::FirstSquad(level, level));
    setup.stories.clear();
    return setup;
}

}

Task<> BattleScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();

    Object().GetOrAdd<Canvas>();
    bool const isSample = RuntimeData::Instance()->battleData.StageId() == 0;
    auto& world = SceneTree::Persistent().Add("World");
    battle = Make<Battle::BattleContext>(isSample ? SampleSetup() : Battle::BattleSetup::OfRunningQuest(), std::random_device()());
    battle->world = world;
    battle->host = std::make_shared<StageHost>(world, isSample);
    battle->units = std::make_unique<Battle::Squad>(*battle);
    battle->enemies = std::make_unique<Battle::EnemyManager>(*battle);
    battle->camera = std::make_shared<Battle::BattleCameras>(*battle);

    bool const isReady = co_await Battle::BattleManager::Prepare(*battle);
    if (!isReady)
        co_return;
    LoadTemplate<FieldHud>("battle/Hud", Object()).Show(*battle);
    manager.emplace(*battle);
}

void BattleScene::Enter(bool)
{
    if (!manager || std::exchange(hasEntered, true))
        return;
    manager->OnTransition();
    manager->GameEnter();
}

void BattleScene::OnUpdate()
{
    if (manager && hasEntered)
        manager->Update(GetClock().delta);
}

void BattleScene::OnDestroy()
{
    manager.reset();
    if (battle && battle->world)
    {
        battle->world->SetActive(false);  // what hangs below it follows fighters until the frame ends
        battle->world->Destroy();
    }
    battle = nullptr;
}

}
