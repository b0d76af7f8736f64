#include "scenes/title/TitleScene.h"

#include "api/Api.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/RuntimeData.h"
#include "framework/settings/ProjectSettings.h"
#include "master/TableBase.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "scenes/account/UserAccountLinkWindow.h"
#include "scenes/title/TitleLogin.h"
#include "scenes/title/TitleMenuWindow.h"

namespace ziz {

/// Whoever comes here logs in anew.
Task<> TitleScene::Prepare(bool)
{
    RuntimeData::DeleteInstance();
    Master::TableBase::DropReplacedRows();
    Api<ApiClient>().ResetToken();
    if (!startButton)
        MakeView();
    Sound::Bgm(Sounds::Bgm_Title);
    co_return;
}

void TitleScene::MakeView()
{
    Object().GetOrAdd<Canvas>();
    auto& view = LoadTemplate("title/Title", Object());
    view.FindDeep("versionText")->Get<Text>()->SetText("Ver " + Version::Instance().applicationVersion);
    view.FindDeep("menuButton")->Get<Button>()->onClick.Subscribe(*this, [] { DialogManager::Open<TitleMenuWindow>().Forget(); });
    view.FindDeep("movieButton")->Get<Button>()->onClick.Subscribe(*this, [] { WindowUtility::Show(Notice::OmitItem).Forget(); });
    view.FindDeep("accountLinkButton")->Get<Button>()->onClick.Subscribe(*this, [] {
        DialogManager::Open<UserAccountLinkWindow>(UserAccountLinkWindow::ViewType::Title).Forget();
    });
    startButton = view.FindDeep("startButton")->Get<Button>();
    startButton->onClick.Subscribe(*this, [this] { Start().EndWith(Token()).Forget(); });
}

Task<> TitleScene::Start()
{
    startButton->SetActive(false);
    Sound::Se(Sounds::TitleStart);
    bool isLoggedIn = false;
    std::string problem;
    try
    {
        isLoggedIn = co_await LogInFromTitle();
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (std::exception const& error)
    {
        problem = error.what();
    }
    if (!problem.empty())
    {
        LogError("The login failed: {}", problem);
        auto text = "ログインできませんでした。\nもう一度お試しください。\n\n" + problem;
        co_await DialogManager::OpenError<ConfirmWindowOk>(std::move(text), "エラー", false);
    }
    if (!isLoggedIn)
        co_return startButton->SetActive(true);
    HomeSceneArgument argument;
    argument.displayTips = true;
    SceneManager::Open(std::move(argument));
}

}
