#include "scenes/account/TransferWindows.h"

#include "api/AccountApi.h"
#include "api/Api.h"
#include "app/window/CannedWindows.h"
#include "app/window/WindowUtility.h"
#include "data/local/UserIdData.h"
#include "framework/store/LocalDataModel.h"
#include "platform/graphics/Window.h"

namespace ziz {

CONTENT_COMPONENT(TransferCodeWindow)
CONTENT_COMPONENT(TransferNotesWindow)
CONTENT_COMPONENT(TransferInputWindow)
CONTENT_COMPONENT(AccountConfirmWindow)

namespace {

void Copy(std::string const& text, std::string notice)
{
    Window::SetClipboard(text);
    DialogManager::Open<ConfirmWindowOk>(std::move(notice)).Forget();
}

/// Tells how many characters are still to come. True if none are.
bool TellMissing(InputField const& field, Text& missing, SceneObject& done)
{
    int const count = field.characterLimit - int(Utf16Length(field.GetText()));
    missing.SetActive(count > 0 && !field.GetText().empty());
    missing.SetText(fmt::format("あと{}文字", count));
    done.SetActive(count == 0);
    return count == 0;
}

}

void TransferCodeWindow::Prepare()
{
    userIdText->SetText(LocalDataModel::Get<LocalData::UserIdData>()->userId);
    ShowCode("");
    getCodeButton->OnClick(*this, &TransferCodeWindow::GetTransferCode);
    playerIdCopyButton->onClick.Subscribe(*this, [this] { Copy(userIdText->GetText(), "プレイヤーIDをコピーしました。"); });
    codeCopyButton->onClick.Subscribe(*this, [this] { Copy(transferCodeText->GetText(), "引き継ぎコードをコピーしました。"); });
}

void TransferCodeWindow::ShowCode(std::string code)
{
    codePlaceHolderText->SetActive(code.empty());
    codeCopyButton->SetInteractable(!code.empty());
    transferCodeText->SetText(std::move(code));
}

/// A code that the player has written down ends with the next one.
Task<> TransferCodeWindow::GetTransferCode()
{
    auto& api = Api<AccountApi>();
    auto const issued = co_await api.IssueTakeoverCode();
    if (issued)
        ShowCode(api.account.transferCode);
    else
        co_await WindowUtility::Tell("引き継ぎコードの発行に失敗しました。");
}

void TransferInputWindow::Prepare()
{
    for (auto const& field : {playerIdInputField, codeInputField})
        field->onValueChanged.Subscribe(*this, [this](std::string const&) { ShowMissing(); });
    ShowMissing();
}

void TransferInputWindow::ShowMissing()
{
    bool const hasId = TellMissing(*playerIdInputField, *playerIdMissing, *playerIdDone);
    bool const hasCode = TellMissing(*codeInputField, *codeMissing, *codeDone);
    okButton->SetInteractable(hasId && hasCode);
}

void TransferInputWindow::OnPressed(WindowResult code)
{
    result = {playerIdInputField->GetText(), codeInputField->GetText()};
    GeneralWindow::OnPressed(code);
}

void AccountConfirmWindow::Prepare(std::string playerName, int playerLevel)
{
    playerNameText->SetText(std::move(playerName));
    playerLevelText->SetText(fmt::to_string(playerLevel));
}

}
