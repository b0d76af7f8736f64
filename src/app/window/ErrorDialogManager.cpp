#include "app/window/ErrorDialogManager.h"

#include "app/window/DialogManager.h"
#include "data/system/SystemModel.h"

namespace ziz {

namespace {

constexpr std::string_view updateFailed = "データの更新に失敗しました。\nタイトルに戻ります。";
constexpr std::string_view unknownError = "不明なエラーが発生しました。\nタイトルに戻ります。";

struct ErrorContent
{
    ErrorDialogType type;
    std::string_view message;
    std::string_view code;
};

constexpr ErrorContent contents[] = {
    {ErrorDialogType::NetworkError, "通信に失敗しました。\nタイトルに戻ります。", ""},
    {ErrorDialogType::UpdateContents, updateFailed, "1001"},
    {ErrorDialogType::AssetError, updateFailed, "2001"},
    {ErrorDialogType::MasterError, updateFailed, "2002"},
    {ErrorDialogType::BattleStartError, unknownError, "5001"},
    {ErrorDialogType::ViolationError, "不正なアクセスを検知しました。\nアプリを終了します。", "5002"},
    {ErrorDialogType::None, unknownError, ""}};

Task<WindowResult> Show(ErrorDialogType type, std::optional<std::string> errorCode)
{
    Modules::BlockInputManager::Instance().ForceUnlock();  // whoever waits for what went wrong
    auto result = co_await DialogManager::OpenError<ErrorCodeMessageWindow>(type, std::move(errorCode));
    if (result == WindowResult::ReturnTitle)
        SystemModel::ForceTransitionToTitle();
    co_return result;
}

}

void ErrorCodeMessageWindow::Prepare(ErrorDialogType type, std::optional<std::string> errorCode)
{
    showSeType = SEType::Warning;  // for the face beside it
    auto known = std::ranges::find(contents, type, &ErrorContent::type);
    auto const& content = known == std::end(contents) ? std::end(contents)[-1] : *known;
    auto const code = errorCode.value_or(std::string(content.code));
    Fill("エラー", std::string(content.message), {{WindowResult::ReturnTitle, "OK"}});
    ShowNote(code.empty() ? "" : fmt::format("[code: {}]", code));
    showSeType = SEType::Open;     // it is heard like any other window
}

Task<WindowResult> ErrorDialogManager::Open(ErrorDialogType type, std::optional<std::string> errorCode)
{
    static Task<WindowResult> shown;
    if (shown.IsDone())
        shown = Show(type, std::move(errorCode));
    return shown;
}

}
