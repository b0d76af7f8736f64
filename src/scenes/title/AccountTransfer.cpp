#include "scenes/title/AccountTransfer.h"

#include "api/AccountApi.h"
#include "api/Api.h"
#include "api/LoginSequence.h"
#include "app/cover/LoadingIcon.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/system/SystemModel.h"

namespace ziz {

CONTENT_COMPONENT(TransferInputWindow)

namespace {

char const* WhyNot(ResultCode code)
{
    switch (code)
    {
    case ResultCode::TakeoverExpired:
    case ResultCode::TakeoverCodeError: return "引き継ぎに失敗しました。\n引き継ぎコードが間違っているか\n既に使用されている為、使用できません。";
    case ResultCode::AccountLocked: return "このアカウントは制限されているため\nログインができませんでした。";
    default: return "引き継ぎに失敗しました。";
    }
}

/// True if it is done. The player hears why not, unless he was told already.
Task<bool> Succeeds(Task<Result> operation)
{
    LoadingIconScope loading;
    auto const result = co_await operation;
    if (!result && result.code != ResultCode::Abandoned)
        co_await DialogManager::Open<AttentionMessageType1Window>(WhyNot(result.code));
    co_return bool(result);
}

}

void TransferInputWindow::OnUpdate()
{
    constexpr size_t codeLength = 12;
    okButton->SetInteractable(!playerIdInputField->GetText().empty() && codeInputField->GetText().size() == codeLength);
}

void TransferInputWindow::OnPressed(WindowResult code)
{
    result = {playerIdInputField->GetText(), codeInputField->GetText()};
    GeneralWindow::OnPressed(code);
}

Task<> TransferAccount()
{
    if (!SystemModel::Instance().HasUrls())
    {
        auto const start = co_await LoginSequence::FeatchInitData();
        if (!start || start->needUpdateApp)
            co_return;
    }
    auto const typed = co_await DialogManager::Open<TransferInputWindow>();
    if (typed.code != WindowResult::Ok)
        co_return;
    auto& api = Api<AccountApi>();
    bool const isKnown = co_await Succeeds(api.TransfarPreView(typed.data.playerId, typed.data.code));
    if (!isKnown)
        co_return;

    auto const& found = api.account.transferred;
    auto question = fmt::format("{}　Lv {}\n\nこのデータを引き継ぎますか？\nこの端末の今のデータは失われます。", found.playerName, found.playerLevel);
    auto const answer = co_await DialogManager::Open<ConfirmWindow>(std::move(question));
    if (answer != WindowResult::Ok)
        co_return;
    bool const isDone = co_await Succeeds(api.TakeoverUser(typed.data.playerId, typed.data.code));
    if (!isDone)
        co_return;
    co_await DialogManager::Open<ConfirmWindowOk>("アカウント引き継ぎに成功しました。\nタイトル画面に戻ります。");
    SystemModel::ForceTransitionToTitle();
}

}
