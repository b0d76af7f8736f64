#include "scenes/account/AccountTransfer.h"

#include "api/Api.h"
#include "api/LinkApi.h"
#include "api/LoginSequence.h"
#include "app/cover/LoadingIcon.h"
#include "app/window/CannedWindows.h"
#include "data/system/SystemModel.h"
#include "scenes/account/AccountMessages.h"
#include "scenes/account/SignIn.h"
#include "scenes/account/TransferWindows.h"

namespace ziz {

namespace {

constexpr auto linkWarning =
    "アカウント連携を行うことで、\n新しい端末にゲームデータを引き継ぐことができます。\n引き継いだ後は、前の端末では遊べません。\n\n"
    "※各アカウントに連携できるゲームデータは１つのみです。\nほかのゲームデータと連携済みのアカウントは使えません。";

/// True if it is done. The player hears why not.
Task<bool> Succeeds(Task<Result> operation, LoginResultWindow::Type type)
{
    Result result;
    {
        LoadingIconScope loading;
        result = co_await operation;
    }
    if (!result)
        co_await LoginResultWindow::ShowWindow(type, result.code);
    co_return bool(result);
}

Task<bool> TakeOver(Task<Result> preview, std::function<Task<Result>()> transfer, LoginResultWindow::Type type)
{
    bool const isKnown = co_await Succeeds(preview, type);
    if (!isKnown)
        co_return false;
    auto const& found = Api<AccountApi>().account.transferred;
    auto const answer = co_await DialogManager::Open<AccountConfirmWindow>(found.playerName, found.playerLevel);
    if (answer != WindowResult::Ok)
        co_return false;
    co_return co_await Succeeds(transfer(), type);
}

}

Task<bool> MayPlay()
{
    if (SystemModel::Instance().HasUrls())
        co_return true;
    auto const start = co_await LoginSequence::FeatchInitData();
    co_return start && !start->needUpdateApp;
}

Task<> LinkAccount(SnsKind service)
{
    auto const answer = co_await DialogManager::Open<AccountLinkageConfirmWindow>(linkWarning);
    if (answer != WindowResult::Ok)
        co_return;

    auto& api = Api<LinkApi>();
    auto const signedIn = co_await SignInAt(service, api.SnsLink(service));
    auto linked = signedIn.result;
    if (signedIn)
        linked = co_await api.SnsLinkBack(service, *signedIn.content);
    onAccountLink.Send(bool(linked));
    co_await LinkResultWindow::ShowWindow(service, linked.code);
}

/// Only Twitter doesn't tell before whose data it is.
Task<> TransferLinkedAccount(SnsKind service)
{
    auto& api = Api<LinkApi>();
    auto const type = LoginResultWindow::Type(service);
    auto const signedIn = co_await SignInAt(service, api.SnsAuth(service));
    if (!signedIn)
    {
        onAccountLink.Send(false);
        co_return co_await LoginResultWindow::ShowWindow(type, signedIn.result.code);
    }

    auto const& answer = *signedIn.content;
    auto const transfer = [&] { return api.SnsTransfer(service, answer); };
    auto const taking = service == SnsKind::Twitter ? Succeeds(transfer(), type) : TakeOver(api.SnsTransferPreview(service, answer), transfer, type);
    bool const isDone = co_await taking;
    onAccountLink.Send(isDone);
    if (!isDone)
        co_return;
    co_await LoginResultWindow::ShowWindow(type, ResultCode::Success);
    SystemModel::ForceTransitionToTitle();
}

Task<> TransferAccount()
{
    bool const mayPlay = co_await MayPlay();
    if (!mayPlay)
        co_return;
    auto const typed = co_await DialogManager::Open<TransferInputWindow>();
    if (typed.code != WindowResult::Ok)
        co_return;

    auto& api = Api<AccountApi>();
    auto const& [playerId, code] = typed.data;
    bool const isDone = co_await TakeOver(api.TransfarPreView(playerId, code), [&] { return api.TakeoverUser(playerId, code); },
                                          LoginResultWindow::Type::Takeover);
    if (!isDone)
        co_return;
    co_await DialogManager::Open<ConfirmWindowOk>("アカウント引き継ぎに成功しました。\nタイトル画面に戻ります。");
    SystemModel::ForceTransitionToTitle();
    onTransferFinish.Send();
}

Task<Result> LoginBy(SnsKind service)
{
    auto& api = Api<LinkApi>();
    auto const signedIn = co_await SignInAt(service, api.SnsAuth(service));
    if (!signedIn)
        co_return signedIn.result;
    auto const sent = service == SnsKind::Apple ? api.SnsAuthBack(service, *signedIn.content) : api.SnsTransfer(service, *signedIn.content);
    co_return co_await sent;
}

}
