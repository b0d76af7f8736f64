#include "app/scene/SceneManager.h"

#include "app/scene/GameSceneHooks.h"
#include "utility/Singleton.h"

namespace ziz {

SceneManager::SceneManager() : Modules::Scene::SceneManager(std::make_unique<GameSceneHooks>(), {}) {}

SceneManager& SceneManager::Instance()
{
    static Ref<SceneManager> instance;
    if (!instance)
    {
        Own<SceneManager> made(new SceneManager);
        instance = made;
        OwnSingleton(made);
    }
    return *instance;
}

void SceneManager::ClosePage(SceneObject const& page, std::optional<Scenes> opener)
{
    auto& scenes = Instance();
    if (opener && scenes.IsSceneLoaded(*opener) && scenes.FindAppendSceneInstance(page))
        scenes.UnloadTransition(*opener, page);
    else
        scenes.TransitionBack();
}

}
