#include "scenes/battle/BattleScene.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "battle/Duel.h"
#include "battle/QuestBattleHost.h"
#include "battle/SeenBattle.h"
#include "battle/hud/HudView.h"
#include "data/quest/BattleData.h"
#include "data/runtime/RuntimeData.h"
#include "platform/Clock.h"
#include "platform/ui/Canvas.h"

#include <random>

namespace ziz {

namespace {

class StageHost final : public Battle::QuestBattleHost
{
public:
    StageHost(SceneObject& world, bool isSample) : world(world), isSample(isSample) {}

    Task<> LoadStage(Master::BattleStageRecord const& stage) override
    {
        Battle::AddStage(*world, stage);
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

constexpr int SampleStage = 1012, SampleLevel = 10;

}

Task<> BattleScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();

    Object().GetOrAdd<Canvas>();
    bool const isSample = RuntimeData::Instance()->battleData.StageId() == 0;
    auto& world = SceneTree::Persistent().Add("World");
    battle = Make<Battle::BattleContext>(isSample ? Battle::SampleSetup(SampleStage, SampleLevel) : Battle::BattleSetup::OfRunningQuest(), std::random_device()());
    battle->host = std::make_shared<StageHost>(world, isSample);
    Battle::PutInWorld(*battle, world);

    bool const isReady = co_await Battle::BattleManager::Prepare(*battle);
    if (!isReady)
        co_return;
    Battle::ShowHud(*battle, Object());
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
