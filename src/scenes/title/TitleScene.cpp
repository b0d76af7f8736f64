#include "scenes/title/TitleScene.h"

#include "api/AccountApi.h"
#include "api/Api.h"
#include "app/scene/PlayStory.h"
#include "app/sound/Sound.h"
#include "app/window/DialogManager.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "framework/settings/ProjectSettings.h"
#include "master/TableBase.h"
#include "platform/content/Template.h"
#include "scenes/account/AccountTransfer.h"
#include "scenes/account/UserAccountLinkWindow.h"
#include "scenes/title/FirstSteps.h"
#include "scenes/title/SupportPages.h"
#include "scenes/title/TitleLogin.h"
#include "scenes/title/TitleMenuWindow.h"
#include "ui/movie/MovieScreen.h"

namespace ziz {

static Task<> OpenAccountLink()
{
    bool const mayPlay = co_await MayPlay();
    if (mayPlay)
        co_await DialogManager::Open<UserAccountLinkWindow>(UserAccountLinkWindow::ViewType::Title);
}

/// Whoever comes here logs in anew.
Task<> TitleScene::Prepare(bool)
{
    RuntimeData::DeleteInstance();
    Master::TableBase::DropReplacedRows();
    Api<AccountApi>().ResetToken();
    if (!view)
        MakeView();
    auto const playerId = StoredPlayerId();
    view->FindDeep("userIdText")->Get<Text>()->SetText(playerId.empty() ? "---" : playerId);
    ShowFront(!Argument().tutorialDownload);
    Sound::Bgm(Sounds::Bgm_Title);
    co_return;
}

void TitleScene::Enter(bool)
{
    if (std::exchange(Argument().tutorialDownload, false))
        FinishFirstBattle().EndWith(Token()).Forget();
}

void TitleScene::MakeView()
{
    std::pair<std::string_view, void (*)()> const ways[] = {
        {"menuButton", [] { DialogManager::Open<TitleMenuWindow>().Forget(); }},
        {"movieButton", [] { PlayOnScreen(OpeningMovie).Forget(); }},
        {"accountLinkButton", [] { OpenAccountLink().Forget(); }}};

    view = LoadTemplate("title/Title", Object());
    view->FindDeep("versionText")->Get<Text>()->SetText("Ver " + Version::Instance().applicationVersion);
    startButton = view->FindDeep("startButton")->Get<Button>();
    startButton->onClick.Subscribe(*this, [this] { Start().EndWith(Token()).Forget(); });
    for (auto const& [name, open] : ways)
        view->FindDeep(name)->Get<Button>()->onClick.Subscribe(*this, [this, open] {
            if (startButton->Object().IsActive())
                open();
        });
}

void TitleScene::ShowFront(bool isShown)
{
    for (auto const& part : view->GetChildren())
        part->SetActive(isShown || part->name == "background");
}

Task<> TitleScene::Start()
{
    startButton->SetActive(false);
    Sound::Se(Sounds::TitleStart);
    bool const isIn = co_await TellProblems(LogInFromTitle());
    if (!isIn)
        co_return ShowFront(true);
    if (!TutorialManager::Instance().IsInBinary())
        co_return OpenFirstScreen();
    ShowFront(false);
    bool const isFighting = co_await TellProblems(FirstSteps::GoOn());
    if (!isFighting)
        ShowFront(true);
}

/// Now all the content comes that the player needs from here on.
Task<> TitleScene::FinishFirstBattle()
{
    co_await TellLesson("T000_002_11_mini");
    co_await Start();
}

}
