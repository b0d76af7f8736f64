#include "platform/ui/InputField.h"

#include "platform/Frame.h"
#include "platform/Utf8.h"
#include "platform/graphics/Window.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Look.h"
#include "platform/ui/UiInput.h"

namespace platform {

static size_t CountCharacters(std::string_view text)
{
    size_t count = 0;
    for (size_t at = 0; at < text.size(); ++count)
        NextCharacter(text, at);
    return count;
}

void InputField::SetPlaceholder(std::string hint)
{
    Dress();
    if (auto* shown = dynamic_cast<Text*>(placeholder.Get()))
        shown->SetText(std::move(hint));
}

void InputField::Edit()
{
    UiInput::Get().SetFocus(&Object());
}

void InputField::Set(std::string_view wanted, bool notifies)
{
    auto const before = std::exchange(text, "");
    text = Accepted(wanted);
    caret = text.size();
    isAllSelected = false;
    Show();
    if (notifies && text != before)
        onValueChanged.Send(text);
}

bool InputField::Accepts(char32_t character) const
{
    bool const isDigit = character >= '0' && character <= '9';
    bool const isLetter = (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z');
    if (character == '\n')
        return multiLine;
    if (character < ' ' || character == 0x7F)
        return false;
    switch (content)
    {
    case InputContent::Digits: return isDigit;
    case InputContent::Number: return isDigit || character == '-' || character == '.';
    case InputContent::LettersAndDigits: return isDigit || isLetter;
    default: return true;
    }
}

/// What of it may be added to the text.
std::string InputField::Accepted(std::string_view typed) const
{
    size_t room = characterLimit > 0 ? size_t(characterLimit) - std::min(size_t(characterLimit), CountCharacters(text)) : typed.size();
    std::string accepted;
    for (size_t at = 0; at < typed.size() && room > 0;)
        if (auto const character = NextCharacter(typed, at); Accepts(character))
        {
            AppendCharacter(accepted, character);
            --room;
        }
    return accepted;
}

void InputField::Type(std::string_view typed)
{
    if (std::exchange(isAllSelected, false))
        Replace(0, text.size(), "");
    if (auto const accepted = Accepted(typed); !accepted.empty())
        Replace(caret, caret, accepted);
}

void InputField::Replace(size_t from, size_t to, std::string_view with)
{
    if (from == to && with.empty())
        return;
    text.replace(from, to - from, with);
    caret = from + with.size();
    Show();
    onValueChanged.Send(text);
}

size_t InputField::After(size_t byte) const
{
    if (byte < text.size())
        NextCharacter(text, byte);
    return byte;
}

size_t InputField::Before(size_t byte) const
{
    size_t last = 0;
    for (size_t at = 0; at < byte; NextCharacter(text, at))
        last = at;
    return last;
}

void InputField::OnPointerDown(PointerEvent& event)
{
    Selectable::OnPointerDown(event);
    if (!isEditing || !label)
        return;
    auto const area = label->rect.LocalRect();
    auto const byte = label->Placed().ByteAt(label->rect.ToLocal(event.position) - glm::vec2(area.min.x, area.max.y));
    caret = content == InputContent::Password ? text.size() : std::min(byte, text.size());
    isAllSelected = false;
    Show();
}

void InputField::OnFocus()
{
    if (!IsInteractable() || std::exchange(isEditing, true))
        return;
    Dress();
    textBefore = text;
    caret = text.size();
    GetFrame().textInput = rect.WorldRect();
    Show();
    StartRoutine(Blink()).Forget();
}

void InputField::OnFocusLost()
{
    Finish(true);
}

void InputField::OnDisable()
{
    Selectable::OnDisable();
    Finish(true);
}

void InputField::Finish(bool isKept)
{
    if (!std::exchange(isEditing, false))
        return;
    composition.clear();
    isAllSelected = false;
    GetFrame().textInput.reset();
    if (!isKept)
        Set(textBefore, true);
    Show();
    if (UiInput::Get().Focus() == &Object())
        UiInput::Get().SetFocus(nullptr);
    onEndEdit.Send(text);
}

void InputField::OnKeyboard(InputEvent const& event, bool& isUsed)
{
    if (!isEditing)
        return;
    isUsed = true;
    switch (event.kind)
    {
    case InputKind::Text:
        composition.clear();
        return Type(event.text);
    case InputKind::Composition:
        composition = event.text;
        return Show();
    case InputKind::KeyDown:
        // Until a composition is finished, keys belong to the input method.
        return composition.empty() ? Press(event) : void();
    default:
        return;
    }
}

void InputField::Press(InputEvent const& event)
{
    if (event.control)
        return PressWithControl(event.key);

    auto const moveTo = [this](size_t byte) {
        caret = byte;
        isAllSelected = false;
        Show();
    };
    switch (event.key)
    {
    case Key::Escape: return Finish(false);
    case Key::Enter:
        if (multiLine)
            return Type("\n");
        onSubmit.Send(text);
        return Finish(true);
    case Key::Backspace: return Erase(false);
    case Key::Delete: return Erase(true);
    case Key::Left: return moveTo(Before(caret));
    case Key::Right: return moveTo(After(caret));
    case Key::Home: return moveTo(0);
    case Key::End: return moveTo(text.size());
    default: return;
    }
}

void InputField::Erase(bool isForward)
{
    if (std::exchange(isAllSelected, false))
        Replace(0, text.size(), "");
    else if (isForward)
        Replace(caret, After(caret), "");
    else
        Replace(Before(caret), caret, "");
}

void InputField::PressWithControl(Key key)
{
    bool const copies = key == Key::C || key == Key::X;
    if (copies && content != InputContent::Password)
        Window::SetClipboard(text);
    if (key == Key::X)
        Replace(0, text.size(), "");
    if (key == Key::V)
        Type(Window::Clipboard());
    if (key == Key::A)
        isAllSelected = !text.empty();
    Show();
}

std::string InputField::Masked(std::string_view part) const
{
    if (content != InputContent::Password)
        return std::string(part);
    std::string dots;
    for (size_t i = CountCharacters(part); i > 0; --i)
        dots += "●";
    return dots;
}

void InputField::Show()
{
    if (!label)
        return;
    auto const before = Masked(std::string_view(text).substr(0, caret)) + composition;
    label->SetText(before + Masked(std::string_view(text).substr(caret)));
    if (placeholder)
        placeholder->SetEnabled(text.empty() && composition.empty());
    ShowCaret(before.size());
}

/// A line that is too long moves so that its caret stays in view.
void InputField::ShowCaret(size_t byte)
{
    if (!caretLine)
        return;
    caretLine->SetEnabled(isEditing);
    caretLine->SetColor(isAllSelected ? Look::Hint : White);

    float const height = label->Placed().FittedSize() * 1.2f;
    auto const baseLine = label->Placed().CaretAt(byte);
    auto& line = caretLine->rect;
    line.SetSizeDelta({isAllSelected ? label->PreferredWidth() : 4, height});
    line.SetAnchoredPosition({isAllSelected ? 0 : baseLine.x, baseLine.y - height * 0.2f});
    if (!multiLine && label->Style().overflow != TextOverflow::Shrink)
        label->rect.SetOffsets({std::min(0.0f, label->rect.Parent()->Width() - baseLine.x - 4), 0}, {0, 0});
}

Task<> InputField::Blink()
{
    while (isEditing)
    {
        co_await RealSeconds(0.5);
        if (caretLine && isEditing && !isAllSelected)
            caretLine->SetEnabled(!caretLine->IsEnabled());
    }
}

void InputField::MakeLook()
{
    if (!label)
    {
        Look::GiveBackground(Object(), Look::RoundedBox(), Look::Groove);
        auto& area = Look::AddFilling(Object(), "Text Area");
        area.SetOffsets({24, 8}, {-24, -8});
        area.Object().Add<Mask>();
        auto const addText = [&](std::string name) -> Text& {
            auto& shown = Look::AddFilling(area.Object(), std::move(name)).Object().Add<Text>();
            shown.SetStyle({.size = 40, .vertical = multiLine ? TextVertical::Top : TextVertical::Middle, .wrap = multiLine, .tags = false});
            return shown;
        };
        auto& hint = addText("Placeholder");
        hint.SetText(Object().name);
        hint.SetColor(Look::Hint);
        placeholder = hint;
        label = addText("Text");
    }
    if (!caretLine)
    {
        auto& line = Look::AddFilling(label->Object(), "Caret");
        line.SetAnchors({0, 1});
        line.SetPivot({0, 0});
        caretLine = line.Object().Add<Image>();
        caretLine->SetTouchable(false);
    }
    Show();
    Selectable::MakeLook();
}

}
