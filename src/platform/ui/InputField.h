// A field to type in, with the keyboard or an input method.
#pragma once

#include "platform/Event.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Text.h"

namespace platform {

ENUM(InputContent, Anything, Digits, Number, LettersAndDigits, Password)

class InputField : public Selectable
{
public:
    InputField() : Selectable({640, 88}) {}

    Event<std::string> onValueChanged;
    Event<std::string> onSubmit;     ///< Enter, in a field of one line
    Event<std::string> onEndEdit;    ///< also when something else was touched

    int characterLimit = 0;          ///< 0 is none
    InputContent content = InputContent::Anything;
    bool multiLine = false;
    Ref<Text> label;                 ///< shows the text
    Ref<Graphic> placeholder;        ///< seen while there is no text

    std::string const& GetText() const { return text; }
    /// Tells those who listen, if it changes anything.
    void SetText(std::string_view wanted) { Set(wanted, true); }
    void SetTextWithoutNotify(std::string_view wanted) { Set(wanted, false); }
    void SetPlaceholder(std::string hint);

    bool IsEditing() const { return isEditing; }
    /// Takes the keyboard, as a touch does.
    void Edit();

    void OnPointerDown(PointerEvent& event) override;
    void OnFocus() override;
    void OnFocusLost() override;
    void OnKeyboard(InputEvent const& event, bool& isUsed) override;

protected:
    void MakeLook() override;
    void OnDisable() override;

private:
    void Set(std::string_view wanted, bool notifies);
    std::string Accepted(std::string_view typed) const;
    bool Accepts(char32_t character) const;
    void Replace(size_t from, size_t to, std::string_view with);
    void Type(std::string_view typed);
    void Press(InputEvent const& event);
    void PressWithControl(Key key);
    void Erase(bool isForward);
    void Finish(bool isKept);

    size_t Before(size_t byte) const;
    size_t After(size_t byte) const;
    std::string Masked(std::string_view part) const;
    void Show();
    void ShowCaret(size_t byte);
    Task<> Blink();

    std::string text;
    std::string textBefore;          ///< comes back if typing is given up
    std::string composition;         ///< what the input method has not finished yet
    size_t caret = 0;                ///< in bytes
    bool isAllSelected = false;
    bool isEditing = false;
    Ref<Graphic> caretLine;

    FIELDS_AFTER(Selectable, InputField, text, characterLimit, content, multiLine, label, placeholder, caretLine)
};

}
