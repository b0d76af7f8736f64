// The notices and questions that every screen uses. `Prepare` tells what each is opened with.
#pragma once

#include "app/window/MessageWindow.h"
#include "platform/ui/InputField.h"

namespace ziz {

/// A notice to read.
class AttentionMessageType1Window : public MessageWindow
{
public:
    void Prepare(std::string text);
};

/// A warning to say Ok or Cancel to.
class AttentionMessageType2Window : public MessageWindow
{
public:
    void Prepare(std::string text);
};

/// About something that was interrupted: Ok takes it up again, Cancel throws it away, Ignore, like the back key, leaves it for later.
/// Who must decide now can't leave it.
class AttentionMessageType3Window : public MessageWindow
{
public:
    void Prepare(std::string text, bool mayIgnore = true, SEType sound = SEType::Warning);
    bool PushTargetButtonByBackKey() override;

private:
    bool mayLeave = true;
};

class MaintenanceWindow : public MessageWindow
{
public:
    void Prepare(std::string text);
};

/// A question to say Ok or Cancel to. Without `supportRichText` tags in the text are shown as they are.
class ConfirmWindow : public MessageWindow
{
public:
    void Prepare(std::string text, std::string title = "確認", bool supportRichText = true);
};

/// The same with nothing but Ok.
class ConfirmWindowOk : public MessageWindow
{
public:
    void Prepare(std::string text, std::string title = "確認", bool supportRichText = true);
};

/// A question with labels of its own: the first says Ok, the second Cancel. A single one always sounds like Ok.
class GeneralPurposeWindow : public MessageWindow
{
public:
    void Prepare(std::string text, std::vector<std::string> labels = {"OK", "CANCEL"});
};

/// Asks before a download of so many bytes.
class DataUpdateMsgWindow : public MessageWindow
{
public:
    void Prepare(std::string reason, int64_t size);
    static std::string CalcSize(int64_t size);
};

/// The network failed: Retry or ReturnTitle. The back key chooses neither.
class NetworkErrorReconnectWindow : public MessageWindow
{
public:
    void Prepare();
    bool PushTargetButtonByBackKey() override { return true; }
};

/// A short word that goes after two seconds or with a touch.
class MomentaryMessageWindow : public GeneralWindow
{
public:
    static constexpr auto PurchaseCompleted = "<size=40>Purchase completed</size>\n購入完了";
    static constexpr auto ExchangeCompleted = "<size=40>Exchange completed</size>\n交換完了";

    struct ResultData
    {
        int value = -1;
    };
    ResultData result;

    /// The value comes back with the answer.
    void Prepare(std::string text = PurchaseCompleted, int value = -1);

protected:
    SEType ButtonSE(WindowResult) const override { return SEType::None; }

    double autoCloseTime = 2;

private:
    void OnStart() override { StartRoutine(CloseLater()).Forget(); }
    Task<> CloseLater();

    Ref<Text> message;

    FIELDS(MomentaryMessageWindow, message)
};

/// Asks for a text. It tells whether the text is short enough, and leaves it to the opener what follows.
class PlayerInputWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/PlayerInput";

    struct ResultData
    {
        std::string inputText;
        bool canUse = false;
    };
    ResultData result;

    /// The limit counts as the game server does: most characters are one, emoji two.
    void Prepare(std::string text, int limit, std::string initialText = "", std::string noteText = "");

protected:
    void OnPressed(WindowResult code) override;

private:
    void ShowCount();

    int textLimit = 0;
    Ref<Text> message, note, counter;
    Ref<InputField> field;
    Ref<HorizontalLayoutGroup> buttons;

    FIELDS(PlayerInputWindow, message, note, counter, field, buttons)
};

}
