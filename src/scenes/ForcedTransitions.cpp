#include "scenes/ForcedTransitions.h"

#include "app/cover/LoadingScreen.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/TitleSceneArgument.h"
#include "app/window/DialogManager.h"
#include "data/system/SystemModel.h"

namespace ziz {

/// Screens that don't exist yet are replaced by the title.
void ListenForForcedTransitions()
{
    auto& system = SystemModel::Instance();
    system.onForceTransition.Subscribe(system, [](SystemModel::Destination) {
        LoadingScreen::Instance().SetFadeColor({});
        LoadingIconManager::Instance().ForceHide();
        DialogManager::Instance().ForceCloseAllWindows();
        auto& scenes = SceneManager::Instance();
        scenes.TransitionCancel();
        auto title = std::make_shared<TitleSceneArgument>();
        title->reboot = true;
        scenes.Transition(title, false, Modules::Scene::SceneLoadMode::Single);
    });
}

}
