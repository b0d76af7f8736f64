// Text on a canvas. For its tags see TextLayout.
#pragma once

#include "platform/graphics/TextLayout.h"
#include "platform/ui/Graphic.h"

namespace platform {

class Text : public Graphic
{
public:
    Text();

    std::string const& GetText() const { return text; }
    void SetText(std::string wanted);

    TextStyle const& Style() const { return style; }
    void SetStyle(TextStyle const& wanted);
    void SetFontSize(float size);
    void SetAlignment(TextAlign horizontal, TextVertical vertical);
    void SetWrap(bool wrap);

    /// The width of its lines when they need not end, and the height it takes in its present width.
    float PreferredWidth() const;
    float PreferredHeight() const;

    /// As it stands in its rectangle now, from the upper left corner.
    TextLayout const& Placed() const;

    LayoutSize Measure(int axis) const override;

private:
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;
    TextLayout& Shaped() const;

    std::string text;
    TextStyle style{.size = 40};
    Color outline = Black;
    float outlineWidth = 0;
    mutable TextLayout layout;

    FIELDS_AFTER(Graphic, Text, text, style, outline, outlineWidth)
};

}
