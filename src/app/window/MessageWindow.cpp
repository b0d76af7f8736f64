#include "app/window/MessageWindow.h"

#include "platform/content/ContentFile.h"
#include "platform/content/Template.h"
#include "platform/ui/LayoutElement.h"

namespace ziz {

namespace {

/// Longer texts get smaller letters, so that the buttons stay on the screen.
void FitMessage(Text& message)
{
    constexpr float width = 1244, highest = 560, smallestLetters = 30;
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
    for (auto const& text : texts)
    {
        auto const* look = text.isGrave ? "kit/ButtonDanger" : &text == &texts.back() ? "kit/ButtonPrimary" : "kit/ButtonSecondary";
        auto& button = LoadTemplate(look, row.Object());
        button.name = text.code == WindowResult::Ok ? "OK" : ToString(text.code);     // whatever is written on it
        button.Get<Button>()->SetText(text.label);
        button.Add<ResultButton>().code = text.code;
    }
}

void MessageWindow::Fill(std::string_view titleText, std::string text, ButtonTexts const& texts)
{
    if (showSeType == SEType::Warning)
        person->SetSprite(Sprite::Load(ContentPath("people/operator_sad.png")));
    title->SetText(std::string(titleText));
    message->SetText(std::move(text));
    FitMessage(*message);
    AddButtons(*buttons, texts);
    if (titleText.empty())
        RemoveTitleBar();
}

void MessageWindow::RemoveTitleBar()
{
    window->Object().Get<Image>()->SetSprite(Sprite::Load(ContentPath("parts/panel.png")));
    window->padding.top = 60;
}

void MessageWindow::ShowNote(std::string text)
{
    note->SetActive(!text.empty());
    note->SetText(std::move(text));
}

}
