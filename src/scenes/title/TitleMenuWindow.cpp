#include "scenes/title/TitleMenuWindow.h"

#include "api/LoginSequence.h"
#include "app/start/CacheManagement.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/system/SystemModel.h"
#include "framework/application/BlockInput.h"
#include "scenes/account/AccountTransfer.h"
#include "scenes/notices/NoticesWindow.h"

namespace ziz {

void TitleMenuWindow::Prepare()
{
    informationButton->OnClick(*this, &TitleMenuWindow::OpenNotices);
    clearCacheButton->OnClick(*this, &TitleMenuWindow::ClearCache);
    accountTransferButton->onClick.Subscribe(*this, [] { TransferAccount().Forget(); });
    for (auto const& button : {supportButton, refundButton})
        button->onClick.Subscribe(*this, [] { WindowUtility::Show(Notice::OmitItem).Forget(); });
}

/// Notices are on a server whose address the game server tells.
Task<> TitleMenuWindow::OpenNotices()
{
    if (!SystemModel::Instance().HasUrls())
    {
        auto const start = co_await LoginSequence::FeatchInitData();
        if (!start || start->needUpdateApp)
            co_return;
    }
    co_await DialogManager::Open<NoticesWindow>();
}

Task<> TitleMenuWindow::ClearCache()
{
    constexpr char const* question = "ダウンロードしたデータを削除しますか？\n次にゲームを始めるとき、もう一度ダウンロードします。";
    auto const answer = co_await DialogManager::Open<ConfirmWindow>(question);
    if (answer != WindowResult::Ok)
        co_return;
    {
        Modules::BlockInput block;
        CacheManagement::DeleteAll();
    }
    co_await DialogManager::Open<ConfirmWindowOk>("キャッシュを削除しました。");
}

}
