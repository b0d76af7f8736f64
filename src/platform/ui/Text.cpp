#include "platform/ui/Text.h"

namespace platform {

Text::Text()
{
    repeats = true;
    SetTouchable(false);
}

void Text::SetText(std::string wanted)
{
    if (Change(text, std::move(wanted)))
        rect.MarkLayout();
}

void Text::SetStyle(TextStyle const& wanted)
{
    if (Change(style, wanted))
        rect.MarkLayout();
}

void Text::SetFontSize(float size)
{
    auto changed = style;
    changed.size = size;
    SetStyle(changed);
}

void Text::SetAlignment(TextAlign horizontal, TextVertical vertical)
{
    auto changed = style;
    changed.align = horizontal;
    changed.vertical = vertical;
    SetStyle(changed);
}

void Text::SetWrap(bool wrap)
{
    auto changed = style;
    changed.wrap = wrap;
    SetStyle(changed);
}

TextLayout& Text::Shaped() const
{
    layout.SetText(text, style);
    return layout;
}

float Text::PreferredWidth() const
{
    return Shaped().PreferredWidth();
}

float Text::PreferredHeight() const
{
    return Shaped().PreferredHeight(rect.Width());
}

TextLayout const& Text::Placed() const
{
    auto& shaped = Shaped();
    shaped.Place(rect.Size());
    return shaped;
}

void Text::Draw(DrawList& list, Rect const& area, Color const& shown)
{
    auto& shaped = Shaped();
    shaped.Place(area.Size());
    glm::vec2 const corner{area.min.x, area.max.y};
    constexpr float Slant = 0.7f;
    constexpr glm::vec2 Ways[] = {{1, 0}, {Slant, Slant}, {0, 1}, {-Slant, Slant}, {-1, 0}, {-Slant, -Slant}, {0, -1}, {Slant, -Slant}};
    if (outlineWidth > 0)
        for (auto const& way : Ways)
            list.Draw(shaped, corner + way * outlineWidth, outline * Color(1, 1, 1, shown.a), true);
    list.Draw(shaped, corner, shown);
}

LayoutSize Text::Measure(int axis) const
{
    return {.min = 0, .preferred = axis == 0 ? PreferredWidth() : PreferredHeight()};
}

}
