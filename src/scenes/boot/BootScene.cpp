#include "scenes/boot/BootScene.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/TitleSceneArgument.h"
#include "app/start/InitializeObject.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "scenes/boot/BootMenuView.h"

namespace ziz {

BootScene::BootScene()
{
    Object().Add<Canvas>();
    view = LoadTemplate<BootView>("boot/Boot", Object());
}

/// Until everything is ready: what failed may be put right meanwhile, such as a full disk.
Task<> BootScene::Initialize()
{
    auto& start = InitializeObject::Instance();
    while (!start.Initialized())
    {
        std::string problem;
        try
        {
            co_await start.Initialize();
        }
        catch (Cancelled const&)
        {
            throw;
        }
        catch (std::exception const& error)
        {
            problem = error.what();
        }
        if (problem.empty())
            continue;
        LogError("The game can't start: {}", problem);
        auto text = "ゲームを開始できませんでした。\nもう一度お試しください。\n\n" + problem;
        co_await DialogManager::OpenError<ConfirmWindowOk>(std::move(text), "エラー", false);
    }
}

void BootScene::Enter(bool)
{
    ShowSplash().Forget();
}

Task<> BootScene::ShowSplash()
{
    if (isDisplayBootMenu)
        co_await LoadTemplate<BootMenuView>("boot/BootMenu", Object()).Choose();
    co_await view->SplashProcess();
    TitleSceneArgument argument;
    argument.initial = true;
    SceneManager::Open(std::move(argument));
}

}
