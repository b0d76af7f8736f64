#include "scenes/title/TitleScene.h"

#include "api/Api.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/runtime/RuntimeData.h"
#include "master/TableBase.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "scenes/title/TitleLogin.h"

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
    auto& sky = Object().AddChild("sky").Add<Image>();
    sky.SetColor({0.08f, 0.11f, 0.2f, 1});
    sky.rect.FillParent();

    auto& title = Object().AddChild("title").Add<Text>();
    title.SetText("QEVARRO");
    title.SetFontSize(160);
    title.SetAlignment(TextAlign::Center, TextVertical::Middle);
    title.rect.SetAnchors({0, 0.5f}, {1, 0.9f});
    title.rect.SetOffsets({0, 0}, {0, 0});

    startButton = Object().AddChild("start").Add<Button>();
    startButton->SetText("TOUCH SCREEN");
    startButton->rect.SetAnchors({0.5f, 0.2f});
    startButton->rect.SetSize({700, 130});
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
