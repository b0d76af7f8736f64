// A new player says what he is called.
#pragma once

#include "app/window/GeneralWindow.h"
#include "platform/ui/InputField.h"

namespace ziz {

/// Stays until the game server has taken a name.
class NameEntryWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "title/NameEntry";

    void Prepare();
    bool PushTargetButtonByBackKey() override { return true; }

protected:
    void OnPressed(WindowResult code) override;

private:
    /// There is nothing else to do here.
    void OnStart() override { field->Edit(); }
    void ShowCount();
    Task<> Register(WindowResult code);
    Task<> Refuse();

    Ref<InputField> field;
    Ref<Text> counter;

    FIELDS(NameEntryWindow, field, counter)
};

/// Shows the name once more, in large letters.
class NameConfirmWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "title/NameConfirm";

    void Prepare(std::string name) { playerName->SetText(std::move(name)); }

private:
    Ref<Text> playerName;

    FIELDS(NameConfirmWindow, playerName)
};

}
