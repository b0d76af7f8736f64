#include "scenes/title/TitleLogin.h"

#include "api/LoginSequence.h"
#include "app/cover/LoadingIcon.h"
#include "app/cover/LoadingScreen.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/local/CurrentUserData.h"
#include "data/local/UserIdData.h"
#include "data/system/SystemModel.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/title/GamePolicyConfirmWindow.h"
#include "scenes/title/UpdateContentsView.h"

namespace ziz {

namespace {

/// Whether this version of the program may play.
Task<bool> AskServer()
{
    auto start = co_await LoginSequence::FeatchInitData();
    if (!start)
        co_return false;
    if (!start->needUpdateApp)
        co_return true;
    co_await DialogManager::Open<AttentionMessageType1Window>("新しいバージョンが公開されています。\nアプリを更新してください。");
    co_return false;
}

Task<bool> AskForConsent()
{
    if (LocalDataModel::Get<LocalData::CurrentUserData>()->termsConfirm)
        co_return true;
    auto answer = co_await DialogManager::Open<GamePolicyConfirmWindow>(false);
    if (answer != WindowResult::Ok)
        co_return false;
    auto user = LocalDataModel::Get<LocalData::CurrentUserData>();
    user->termsConfirm = true;
    user->Save();
    co_return true;
}

Task<bool> AskToBeginAnew()
{
    auto answer = co_await DialogManager::Open<ConfirmWindow>(
        "アカウントの記録が壊れていて、読み込めません。\n新しいアカウントで始めますか？\n\n"
        "引き継ぎコードがあれば、元のアカウントに戻せます。");
    if (answer == WindowResult::Ok)
        LocalDataModel::ForgetDamage<LocalData::UserIdData>();
    co_return answer == WindowResult::Ok;
}

/// An account for who has none. Whoever has lost his is asked first.
Task<bool> EnsureAccount()
{
    auto& api = ApiManager::Instance();
    if (api.LoadAuthInfo() || api.HasAcount())
        co_return true;
    bool mayAdd = !api.IsAccountLost() || co_await AskToBeginAnew();
    if (!mayAdd)
        co_return false;
    auto added = co_await api.UserAdd("");
    co_return bool(added);
}

/// The terms may have changed since the player agreed.
Task<bool> AskForNewConsent()
{
    auto& api = ApiManager::Instance();
    if (!api.account.mustAgreeAgain)
        co_return true;
    auto answer = co_await DialogManager::Open<GamePolicyConfirmWindow>(true);
    if (answer != WindowResult::Ok)
        co_return false;
    co_await api.UserAgreementTermsOfServices(SystemModel::Instance().termsOfServicesVersion);
    co_return true;
}

}

Task<bool> LogInFromTitle()
{
    LoadingIconScope icon;
    SystemModel::Instance().isMasterLoaded = false;
    bool isReady = co_await AskServer() && co_await AskForConsent() && co_await EnsureAccount() && co_await UpdateContentsView::UpdateContents();
    if (!isReady)
        co_return false;
    LoadingScreen::Instance().enableTips = true;
    co_return co_await LoginSequence::UserLogin() && co_await AskForNewConsent();
}

}
