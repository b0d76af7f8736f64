#include "scenes/download/DownloadScene.h"

#include "app/start/ContentsUpdateManager.h"
#include "platform/content/Template.h"
#include "scenes/title/TitleLogin.h"
#include "scenes/title/UpdateContentsView.h"

namespace ziz {

Task<> DownloadScene::Prepare(bool)
{
    downloadView = LoadTemplate<DownloadView>("download/Download", Object());
    co_return;
}

void DownloadScene::Enter(bool)
{
    downloadView->ShowDownloadingContents().EndWith(Token()).Forget();
    Run().EndWith(Token()).Forget();
}

/// What the title has found out to be missing.
Task<bool> DownloadScene::StartUpdate()
{
    co_await downloadView->FetchIllustrations();
    auto const status = co_await ContentsUpdateManager::Instance().StartUpdate();
    downloadView->HideProgress();
    bool const isUpToDate = status == UpdateResultStatus::Success;
    if (isUpToDate)
        co_await LoadPlayer();
    else
        co_await UpdateContentsView::TellFailure(status);
    co_return isUpToDate;
}

Task<> DownloadScene::Run()
{
    bool const isIn = co_await TellProblems(StartUpdate());
    if (isIn)
        OpenFirstScreen();
}

}
