#include "scenes/Scenes.h"

#include "framework/scene/SceneLoader.h"
#include "scenes/boot/BootScene.h"
#include "scenes/help/HelpScene.h"
#include "scenes/home/HomeScene.h"
#include "scenes/title/TitleScene.h"

namespace ziz {

void RegisterScenes()
{
    using Modules::Scene::RegisterScene;
    RegisterScene<BootScene>(Scenes::Boot);
    RegisterScene<TitleScene>(Scenes::Title);
    RegisterScene<HomeScene>(Scenes::Home);
    RegisterScene<HelpScene>(Scenes::Help);
}

}
