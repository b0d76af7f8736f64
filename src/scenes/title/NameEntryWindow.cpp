#include "scenes/title/NameEntryWindow.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "utility/Text.h"

namespace ziz {

namespace {

/// As the game server counts: most characters are one, emoji two.
constexpr int longest = 10;

int LengthOf(InputField const& field) { return int(Utf16Length(field.GetText())); }

}

void NameEntryWindow::Prepare()
{
    field->onValueChanged.Subscribe(*this, [this](std::string const&) { ShowCount(); });
    ShowCount();
}

void NameEntryWindow::ShowCount()
{
    int const typed = LengthOf(*field);
    counter->SetText(fmt::format("{}/{}", typed, longest));
    counter->SetColor(ParseColor(typed > longest ? "loss" : "mist").value());
}

void NameEntryWindow::OnPressed(WindowResult code)
{
    if (OperationPermit())
        Register(code).EndWith(Token()).Forget();
}

Task<> NameEntryWindow::Register(WindowResult code)
{
    std::string const name = field->GetText();
    if (int const length = LengthOf(*field); length < 1 || length > longest)
        co_return co_await Refuse();
    auto const answer = co_await DialogManager::Open<NameConfirmWindow>(name);
    if (answer != WindowResult::Ok)
        co_return;

    WindowWork work(*this);
    auto const result = co_await Api<ProfileApi>().UserRegisterName(name);
    if (!result)
        co_return co_await Refuse();
    Report(code);
    Close();
}

Task<> NameEntryWindow::Refuse()
{
    co_await DialogManager::Open<AttentionMessageType1Window>("使用できない文字が含まれているか\n文字数の制限に抵触しています。\n\n別の名前を入力してください。");
    field->SetText("");
}

}
