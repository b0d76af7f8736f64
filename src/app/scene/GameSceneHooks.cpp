#include "app/scene/GameSceneHooks.h"

#include "app/cover/LetterBox.h"
#include "app/cover/LoadingScreen.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"

namespace ziz {

Task<> GameSceneHooks::TransitionStart(Modules::Scene::Argument given, bool isSceneBack)
{
    if (!LoadingScreen::Exists())
        co_return;
    auto const* argument = dynamic_cast<SceneArgument const*>(given.get());
    co_await LoadingScreen::Instance().FadeOut();
    co_await LoadingScreen::Instance().ShowTips(argument, isSceneBack);
    if (argument)
        LetterBox::Instance().Show(argument->displayLetterBox);
}

Task<> GameSceneHooks::TransitionFinish(Modules::Scene::Argument, bool)
{
    if (LoadingScreen::Exists())
        co_await LoadingScreen::Instance().FadeIn();
}

void GameSceneHooks::SceneMissing(Scenes)
{
    DialogManager::Open<AttentionMessageType1Window>("この画面は準備中です。\nもうしばらくお待ちください。").Forget();
}

}
