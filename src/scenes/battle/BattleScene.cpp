#include "scenes/battle/BattleScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/sound/Sound.h"
#include "battle/Duel.h"
#include "battle/OpenBattle.h"
#include "battle/SeenBattle.h"
#include "data/local/DevelopData.h"
#include "data/local/UserConfigData.h"
#include "data/quest/BattleData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "framework/store/LocalDataModel.h"
#include "platform/Clock.h"
#include "platform/Program.h"
#include "platform/ui/UiInput.h"
#include "scenes/battle/StageHost.h"
#include "utility/Constants.h"

#include <random>

namespace ziz {

namespace {

Battle::BattleSetup SampleSetup()
{
    using Sample = Battle::SampleBattle;
    auto setup = Battle::SampleSetup(Sample::stage, Sample::level, Sample::kind);
    if (Sample::adjust)
        Sample::adjust(setup);
    return setup;
}

/// Several fingers play a battle, and leave no marks.
void SetInput(bool isBattle)
{
    UiInput::Get().multiTouch = isBattle;
    SystemModel::Instance().touchEffectEnable = !isBattle;
}

}

Task<> BattleScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();

    EndBattle();
    bool const isSample = RuntimeData::Instance()->battleData.StageId() == 0;
    auto setup = isSample ? SampleSetup() : Battle::BattleSetup::OfRunningQuest();
    if (LocalDataModel::Get<LocalData::DevelopData>()->battleDevelop)
        setup.stories.clear();
    battle = Make<Battle::BattleContext>(std::move(setup), std::random_device()());
    auto const host = std::make_shared<Battle::StageHost>(*battle, isSample);
    battle->host = host;
    Battle::PutInWorld(*battle, SceneTree::Persistent().Add("World"));

    bool const isReady = co_await Battle::BattleManager::Prepare(*battle);
    if (!isReady)
        co_return;
    Battle::ShowHud(*battle, Object());
    if (isSample && Battle::SampleBattle::watch)
        Battle::SampleBattle::watch(*battle);
    host->stateBar = Object().GetInChildren<Battle::StateBar>(true);
    manager.emplace(*battle);
    awake.emplace();
    SetInput(true);
}

void BattleScene::Enter(bool)
{
    if (!manager || std::exchange(hasEntered, true))
        return;
    auto const options = LocalDataModel::Get<LocalData::UserConfigData>();
    Program::SetFrameRate(options->targetFrameRate);
    if (options->graphicsMode > 1)
        WorldFrame::wanted = {.shadowSize = 0, .hasFinish = false};
    if (battle->setup.stage.bgmId != 0)
        Sound::Bgm(battle->setup.stage.bgmId);
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::LastResort, [] { return true; });  // nobody quits with a victory unreported
    manager->OnTransition();
    manager->GameEnter();
}

void BattleScene::OnUpdate()
{
    if (manager && hasEntered)
        manager->Update(GetClock().delta);
}

void BattleScene::EndBattle()
{
    manager.reset();
    awake.reset();
    hasEntered = false;
    if (!battle)
        return;
    battle->time.ResetTimeScale();
    SetInput(false);
    Program::SetFrameRate(GameConstants::LowFrameRate);
    WorldFrame::wanted = {};
    // The HUD, and what is below the world, would follow fighters until the frame ends.
    std::vector<Ref<SceneObject>> shown(Object().GetChildren().begin(), Object().GetChildren().end());
    shown.emplace_back(battle->world);
    for (auto const& each : shown)
        if (each)
        {
            each->SetActive(false);
            each->Destroy();
        }
    battle = nullptr;
}

}
