#include "ui/kit/Label.h"

namespace ziz {

CONTENT_COMPONENT(Label)

void Label::SetText(std::string text)
{
    SetActive(!text.empty());
    Object().GetInChildren<Text>(true)->SetText(std::move(text));
}

void Label::SetTextColor(Color const& color) { Object().GetInChildren<Text>(true)->SetColor(color); }

}
