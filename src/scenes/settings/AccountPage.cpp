#include "scenes/settings/AccountPage.h"

#include "api/AccountApi.h"
#include "api/Api.h"
#include "app/window/CannedWindows.h"
#include "data/system/SystemModel.h"
#include "scenes/account/AccountDeleteWindow.h"
#include "scenes/account/TransferWindows.h"
#include "scenes/account/UserAccountLinkWindow.h"

namespace ziz {

CONTENT_COMPONENT(AccountPage)
CONTENT_COMPONENT(AccountToggle)

void AccountPage::OnWake()
{
    userAccountLinkButton->onClick.Subscribe(*this, [] { DialogManager::Open<UserAccountLinkWindow>(UserAccountLinkWindow::ViewType::Setting).Forget(); });
    transferNotesButton->onClick.Subscribe(*this, [] { DialogManager::Open<TransferNotesWindow>().Forget(); });
    transferCodeButton->onClick.Subscribe(*this, [] { DialogManager::Open<TransferCodeWindow>().Forget(); });
    deleteButton->OnClick(*this, &AccountPage::DeleteAccount);
}

Task<> AccountPage::DeleteAccount()
{
    auto const agreement = co_await DialogManager::Open<AccountDeleteWindow>();
    if (agreement != WindowResult::Ok)
        co_return;
    auto const decision = co_await DialogManager::Open<ConfirmWindow>("アカウントを削除します。\n本当によろしいですか？");
    if (decision != WindowResult::Ok)
        co_return;
    auto const result = co_await Api<AccountApi>().UserDelete();
    if (!result)
        co_return;
    co_await DialogManager::Open<ConfirmWindowOk>("アカウントを削除しました。\nタイトル画面へ戻ります。");
    SystemModel::Instance().ForceTransitionToTitle();
}

void AccountToggle::Show(bool isLinked, std::string id)
{
    toggle->Show(isLinked ? 0 : 1);
    linkObject->SetActive(isLinked);
    linkText->SetText(std::move(id));
}

}
