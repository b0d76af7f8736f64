#include "Game.h"

#include "app/scene/SceneManager.h"
#include "scenes/ForcedTransitions.h"
#include "scenes/Scenes.h"
#include "ui/tutorial/Lessons.h"
#include "utility/Scenes.h"

namespace ziz {

Game::Game()
{
    RegisterScenes();
    ListenForForcedTransitions();
    Lessons::CreateInstance();
    SceneManager::Instance().RegisterBootScene(Scenes::Boot).Forget();
}

Game::~Game()
{
    Scheduler::Get().Shutdown();
    EndSingletons();
    SceneTree::EndPersistent();
}

}
