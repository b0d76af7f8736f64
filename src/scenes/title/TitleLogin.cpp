#include "scenes/title/TitleLogin.h"

#include "api/ApiManager.h"
#include "api/LoginSequence.h"
#include "api/Tutorial.h"
#include "app/cover/LoadingIcon.h"
#include "app/cover/LoadingScreen.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/local/CurrentUserData.h"
#include "data/local/UserAccountData.h"
#include "data/runtime/MissionData.h"
#include "data/system/SystemModel.h"
#include "data/system/TutorialManager.h"
#include "data/tracking/AttributionManager.h"
#include "framework/settings/Config.h"
#include "framework/store/LocalDataModel.h"
#include "platform/Browser.h"
#include "scenes/account/AccountTransfer.h"
#include "scenes/boot_information/BootInformationScene.h"
#include "scenes/title/FirstSteps.h"
#include "scenes/title/GamePolicyConfirmWindow.h"
#include "scenes/title/TitleConfirmWindow.h"
#include "scenes/title/UpdateContentsView.h"

namespace ziz {

namespace {

Task<bool> LogIn();

/// Whether this version of the program may play.
Task<bool> AskServer()
{
    auto start = co_await WithLoadingIcon(LoginSequence::FeatchInitData());
    if (!start)
        co_return false;
    if (!start->needUpdateApp)
        co_return true;
    ButtonTexts answers{{WindowResult::Ok, "ストアを開く"}};
    co_await DialogManager::Open<TitleConfirmWindow>("アプリの更新", "新しいバージョンがあります。\nストアで更新してから、お越しください。", std::move(answers), "");
    OpenInBrowser(SystemModel::Instance().urls.store);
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

/// This device has no account any more. The player begins anew, or takes his data over from another device.
Task<bool> AskForWayOn(std::string why, std::string note)
{
    ButtonTexts answers{{WindowResult::Cancel, "閉じる"}, {WindowResult::Exchange, "引き継ぐ"}, {WindowResult::Ok, "はじめから遊ぶ"}};
    auto const answer = co_await DialogManager::Open<TitleConfirmWindow>("データがありません", std::move(why), std::move(answers), std::move(note));
    if (answer == WindowResult::Exchange)
        co_await TransferAccount();
    if (answer != WindowResult::Ok)
        co_return false;
    auto& api = ApiManager::Instance();
    api.UserLogout();
    auto const added = co_await WithLoadingIcon(api.UserAdd(""));
    co_return bool(added);
}

/// Who asks for help can say who he was.
std::string LastKnownPlayer()
{
    auto const& known = LocalDataModel::Get<LocalData::UserAccountData>()->accountList;
    return known.empty() ? "" : fmt::format("ID {}", known.back().userId);
}

/// An account for who has none. Whoever has lost his is asked first.
Task<bool> EnsureAccount()
{
    auto& api = ApiManager::Instance();
    if (api.LoadAuthInfo())
        co_return true;
    if (api.IsAccountLost())
        co_return co_await AskForWayOn("アカウントの記録が壊れていて、読み込めません。\n引き継ぎコードがあれば、元のデータに戻せます。", LastKnownPlayer());
    auto added = co_await WithLoadingIcon(api.UserAdd(""));
    co_return bool(added);
}

/// Another device has taken it over, or the server has it no more or can't read it.
Task<bool> TellThatAccountIsGone(std::string code)
{
    std::string const why = ApiManager::Instance().account.isRefused ? "ログインが無効になりました。\n別の端末に引き継いだデータは、\nこの端末では遊べません。"
                            : code == "E4000008"                    ? "ゲームサーバーの記録が壊れていたため、\n元のデータを読み込めません。"
                                                                     : "この端末のプレイヤーは、\nゲームサーバーに登録されていません。";
    std::string const note = fmt::format("[code: {}]", ShownCode(code));
    bool const isNew = co_await AskForWayOn(why, note);
    if (!isNew)
        co_return false;
    co_return co_await LogIn();
}

/// The terms may have changed since the player agreed.
Task<bool> LogIn()
{
    auto& api = ApiManager::Instance();
    auto const login = co_await WithLoadingIcon(api.UserLogin(true));
    if (login.code == ResultCode::UserRecordNotFound)
        co_return co_await TellThatAccountIsGone(login.error);
    if (!login)
        co_return false;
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
    SystemModel::Instance().isMasterLoaded = false;
    bool const isIn = co_await AskServer() && co_await AskForConsent() && co_await EnsureAccount() && co_await LogIn();
    if (!isIn)
        co_return false;
    Tracking::AttributionManager::Instance().Track("game_start");
    bool const isFirstHour = TutorialManager::Instance().IsInBinary() && !Config::TutorialSkip;
    auto const content = isFirstHour ? WithLoadingIcon(FirstSteps::Prepare()) : UpdateContentsView::UpdateContents();
    bool const isThere = co_await content;
    if (!isThere)
        co_return false;
    co_await WithLoadingIcon(LoadPlayer());
    co_return true;
}

Task<> LoadPlayer()
{
    co_await LoginSequence::LoadPlayer();
    if (Config::TutorialSkip)
        co_await Tutorial::SkipAll();
}

void OpenFirstScreen()
{
    LoadingScreen::Instance().enableTips = true;
    if (BootInformationScene::isWanted && TutorialManager::Instance().IsEnd() && !data::rt::AdvertsToShow().empty())
        return SceneManager::Open<BootInformationSceneArgument>();
    HomeSceneArgument home;
    home.displayTips = true;
    SceneManager::Open(std::move(home));
}

Task<bool> TellProblems(Task<bool> step)
{
    std::string problem;
    try
    {
        co_return co_await step;
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (std::exception const& error)
    {
        problem = error.what();
    }
    LogError("The login failed: {}", problem);
    auto text = "ログインできませんでした。\nもう一度お試しください。\n\n" + problem;
    co_await DialogManager::OpenError<ConfirmWindowOk>(std::move(text), "エラー", false);
    SystemModel::ForceTransitionToTitle();
    co_return false;
}

}
