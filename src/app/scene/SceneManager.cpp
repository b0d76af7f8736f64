#include "app/scene/SceneManager.h"

#include "utility/Singleton.h"

namespace ziz {

SceneManager::SceneManager() : Modules::Scene::SceneManager(std::make_unique<Modules::Scene::SceneHooks>(), {}) {}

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

}
