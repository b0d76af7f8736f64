#include "scenes/title/TitleMenuWindow.h"

#include "app/start/CacheManagement.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "framework/application/BlockInput.h"
#include "platform/Browser.h"
#include "scenes/account/AccountTransfer.h"
#include "scenes/notices/NoticesWindow.h"
#include "scenes/title/SupportPages.h"
#include "scenes/title/TitleConfirmWindow.h"

namespace ziz {

void TitleMenuWindow::Prepare()
{
    informationButton->OnClick(*this, &TitleMenuWindow::OpenNotices);
    clearCacheButton->OnClick(*this, &TitleMenuWindow::ClearCache);
    accountTransferButton->onClick.Subscribe(*this, [] { TransferAccount().Forget(); });
    supportButton->onClick.Subscribe(*this, [] { OpenInBrowser(SupportAddress()); });
    refundButton->onClick.Subscribe(*this, [] { OpenRefundPage().Forget(); });
}

/// Notices are on a server whose address the game server tells.
Task<> TitleMenuWindow::OpenNotices()
{
    bool const mayPlay = co_await MayPlay();
    if (mayPlay)
        co_await DialogManager::Open<NoticesWindow>();
}

Task<> TitleMenuWindow::ClearCache()
{
    constexpr char const* question = "ダウンロードしたデータを消して、\n次のはじまりに取りなおします。";
    ButtonTexts answers{{WindowResult::Cancel, "やめる"}, {WindowResult::Ok, "削除する"}};
    auto const answer = co_await DialogManager::Open<TitleConfirmWindow>("キャッシュ削除", question, std::move(answers), "遊んだ記録は消えません。");
    if (answer != WindowResult::Ok)
        co_return;
    {
        Modules::BlockInput block;
        CacheManagement::DeleteAll();
    }
    co_await DialogManager::Open<ConfirmWindowOk>("キャッシュを削除しました。");
}

}
