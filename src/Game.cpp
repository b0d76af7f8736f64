#include "Game.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "framework/application/ApplicationEvents.h"
#include "framework/application/BlockInput.h"
#include "platform/ui/UiInput.h"
#include "scenes/Scenes.h"

namespace ziz {

Game::Game()
{
    Modules::ApplicationEventHandler::CreateInstance();
    auto& blocks = Modules::BlockInputManager::Instance();
    blocks.onUpdateStatus.Subscribe(blocks, [](bool isBlocked) { UiInput::Get().SetEnabled(!isBlocked); });

    RegisterScenes();
    BackKeyManager::CreateInstance();
    SceneManager::Instance().RegisterBootScene(Scenes::Boot).Forget();
}

Game::~Game()
{
    Scheduler::Get().Shutdown();
    EndSingletons();
    SceneTree::EndPersistent();
}

}
