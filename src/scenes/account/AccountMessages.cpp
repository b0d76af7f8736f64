#include "scenes/account/AccountMessages.h"

#include "app/window/CannedWindows.h"

namespace ziz {

void AccountLinkageConfirmWindow::Prepare(std::string text)
{
    auto style = message->Style();
    style.size = 40;  // its longest line fits
    message->SetStyle(style);
    Fill("アカウント連携", std::move(text), {{WindowResult::Cancel, "やめる"}, {WindowResult::Ok, "連携する"}});
}

static Task<> Show(std::string text, ResultCode code)
{
    std::vector<std::string> labels(1, "OK");
    if (code == ResultCode::Success)
        co_await DialogManager::Open<GeneralPurposeWindow>(std::move(text), std::move(labels));
    else
        co_await DialogManager::Open<AttentionMessageType1Window>(std::move(text));
}

std::string LinkResultWindow::TextOf(SnsKind service, ResultCode code)
{
    static constexpr char const* linked[] = {
        "Apple IDとの連携に成功しました。", "Googleアカウントとの連携に成功しました。", "Twitterアカウントとの連携に成功しました。"};
    auto const type = LoginResultWindow::Type(service);
    switch (code)
    {
    case ResultCode::Success: return linked[int(service)];
    case ResultCode::TakeoverExpired:
        return "アカウント連携に失敗しました。\n\nゲームデータの連携が中断されました。\n通信が安定している環境でお試しいただくか、ゲームデータを\n"
               "連携しようとしているサービスの登録状況をご確認の上\n再度お試しください。";
    case ResultCode::AccountLocked:
    case ResultCode::SnsAlreadylinked: return LoginResultWindow::TextOf(type, code);
    default: return LoginResultWindow::TextOf(type, ResultCode::Fatal);
    }
}

Task<> LinkResultWindow::ShowWindow(SnsKind service, ResultCode code)
{
    return Show(TextOf(service, code), code);
}

std::string LoginResultWindow::TextOf(Type type, ResultCode code)
{
    static constexpr char const* failed[] = {
        "Apple IDのログインに失敗しました。", "Googleアカウントのログインに失敗しました。", "Twitter アカウントのログインに失敗しました。",
        "引き継ぎに失敗しました。"};
    switch (code)
    {
    case ResultCode::Success: return "ログインが完了しました。\n再起動します。";
    case ResultCode::TakeoverExpired:
    case ResultCode::TakeoverCodeError: return "引き継ぎに失敗しました。\n引き継ぎコードが間違っているか\n既に使用されている為、使用できません。";
    case ResultCode::AccountLocked: return "このアカウントは制限されているため\nログインができませんでした。";
    case ResultCode::SnsAlreadylinked: return "連携済みアカウントのため\n連携ができませんでした。";
    default: return failed[int(type)];
    }
}

Task<> LoginResultWindow::ShowWindow(Type type, ResultCode code)
{
    return Show(TextOf(type, code), code);
}

}
