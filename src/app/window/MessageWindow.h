// A window of a title, a text and a row of buttons: what most notices and questions are.
#pragma once

#include "app/window/GeneralWindow.h"
#include "platform/ui/Image.h"
#include "platform/ui/LayoutGroups.h"

namespace ziz {

struct ButtonText
{
    WindowResult code;
    std::string label;
    bool isGrave = false;  ///< destroys something: red in place of lit
};

/// From left to right.
using ButtonTexts = std::vector<ButtonText>;

/// The last one is lit.
void AddButtons(LayoutGroup& row, ButtonTexts const& texts);

class MessageWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "kit/Message";

protected:
    void Fill(std::string_view title, std::string message, ButtonTexts const& texts);
    void ShowNote(std::string text);

    Ref<Text> title, message, note;
    Ref<HorizontalLayoutGroup> buttons;
    Ref<Image> person;               ///< who brings the message

private:
    void RemoveTitleBar();

    Ref<VerticalLayoutGroup> window;

    FIELDS(MessageWindow, title, message, note, buttons, person, window)
};

}
