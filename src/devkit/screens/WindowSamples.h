// Opens the windows that many screens use, and tells how they were answered. Music and sounds play by their numbers.
#pragma once

#include "platform/Task.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Toggle.h"
#include "ui/kit/HeaderBar.h"
#include "ui/kit/RowList.h"

namespace ziz::devkit {

class NamedButton : public Component
{
public:
    Ref<Button> button;

    FIELDS(NamedButton, button)
};

class WindowSamples : public Component
{
public:
    /// `purse` can be hidden by hand.
    void Open(HeaderBar& purse);

private:
    Task<> Show(std::string window);
    int Number() const { return ParseNumber<int>(number->GetText()).value_or(0); }

    Ref<RowList<NamedButton>> rows;
    Ref<InputField> number;          ///< of the thing in the window, or of the sound
    Ref<Button> playButton;
    Ref<Toggle> purseToggle;

    FIELDS(WindowSamples, rows, number, playButton, purseToggle)
};

}
