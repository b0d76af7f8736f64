// Opens the windows that many screens use, and tells how they were answered. Music and sounds play by their numbers.
#pragma once

#include "platform/Task.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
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
    void Open();

private:
    Task<> Show(std::string window);

    Ref<RowList<NamedButton>> rows;
    Ref<Text> answer;
    Ref<InputField> soundId;
    Ref<Button> playButton;

    FIELDS(WindowSamples, rows, answer, soundId, playButton)
};

}
