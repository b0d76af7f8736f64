#include "scenes/ForcedTransitions.h"

#include "app/cover/LoadingScreen.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/scene/argument/GachaSceneArgument.h"
#include "app/scene/argument/TitleSceneArgument.h"
#include "data/system/SystemModel.h"

namespace ziz {

namespace {

using Modules::Scene::Argument;
using Modules::Scene::SceneLoadMode;

Argument ArgumentFor(SystemModel::Destination destination)
{
    if (destination == SystemModel::Destination::Gacha)
        return std::make_shared<GachaSceneArgument>();
    auto list = std::make_shared<CharacterListSceneArgument>();
    list->fromScene = Scenes::Hunger_HungerTop;
    return list;
}

void GoToTitle()
{
    LoadingScreen::Instance().SetFadeColor({});
    LoadingIconManager::Instance().ForceHide();
    auto title = std::make_shared<TitleSceneArgument>();
    title->reboot = true;
    SceneManager::Instance().Transition(title, false, SceneLoadMode::Single);
}

void GoTo(SystemModel::Destination destination)
{
    auto& scenes = SceneManager::Instance();
    scenes.TransitionCancel();
    auto argument = destination == SystemModel::Destination::Title ? nullptr : ArgumentFor(destination);
    if (argument && Modules::Scene::IsRegistered(*argument->Identifier()))
        scenes.Transition(argument);
    else
        GoToTitle();
}

}

void ListenForForcedTransitions()
{
    auto& system = SystemModel::Instance();
    system.onForceTransition.Subscribe(system, &GoTo);
}

}
