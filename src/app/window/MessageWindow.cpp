#include "app/window/MessageWindow.h"

#include "platform/ui/LayoutElement.h"
#include "platform/ui/Look.h"

namespace ziz {

namespace {

constexpr glm::vec2 buttonSize{400, 116};

/// Longer texts get smaller letters, so that the buttons stay on the screen.
void FitMessage(Text& message)
{
    constexpr float width = 1260, highest = 560, smallestLetters = 26;
    message.rect.SetWidth(width);
    if (message.PreferredHeight() <= highest)
        return;
    auto style = message.Style();
    style.overflow = TextOverflow::Shrink;
    style.minSize = smallestLetters;
    message.SetStyle(style);
    message.Object().GetOrAdd<LayoutElement>().preferredSize.y = highest;
}

}

void AddButtons(LayoutGroup& row, ButtonTexts const& texts)
{
    while (!row.Object().GetChildren().empty())
        row.Object().GetChildren().back()->DestroyNow();     // what stood there in their place
    for (auto const& [code, label] : texts)
    {
        auto& button = row.Object().AddChild(std::string(ToString(code))).Add<ResultButton>();
        button.code = code;
        button.rect.SetSize(buttonSize);
        Look::GiveBackground(button.Object(), Look::RoundedBox(), code == WindowResult::Cancel ? Look::Groove : Look::Accent);
        button.SetText(label);
    }
}

void MessageWindow::Fill(std::string_view titleText, std::string text, ButtonTexts const& texts)
{
    title->SetText(std::string(titleText));
    message->SetText(std::move(text));
    FitMessage(*message);
    AddButtons(*buttons, texts);
}

void MessageWindow::ShowNote(std::string text)
{
    note->SetActive(!text.empty());
    note->SetText(std::move(text));
}

}
