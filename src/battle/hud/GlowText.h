// Text that can be read over any picture: a sharp edge and a glow stand behind its letters.
#pragma once

#include "platform/ui/Text.h"

namespace ziz::Battle {

class GlowText : public Text
{
private:
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;

    Color edge = Black, glow = White;
    float edgeWidth = 4, glowWidth = 10;

    FIELDS_AFTER(Text, GlowText, edge, glow, edgeWidth, glowWidth)
};

}
