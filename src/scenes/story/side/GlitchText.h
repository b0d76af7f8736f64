#pragma once

#include "platform/ui/Text.h"

namespace ziz {

/// A text that can't be read yet: its letters are out of order, and tremble as on a bad screen.
class GlitchText : public Text
{
public:
    void Show(std::string wanted, bool isBroken);

private:
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;

    Color left = White, right = White;     ///< what its colours fall apart into

    FIELDS_AFTER(Text, GlitchText, left, right)
};

}
