#pragma once

#include "platform/ui/Text.h"

namespace ziz {

/// A text that can't be read yet: its letters are out of order, and tremble as on a bad screen.
class GlitchText : public Text
{
public:
    void Show(std::string wanted, bool isBroken);
    /// It can be read at once, and trembles less and less for so many seconds.
    void Mend(float seconds);

private:
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;

    Color left = White, right = White;     ///< what its colours fall apart into
    float distance = 8, speed = 5;         ///< of the trembling
    float strength = 1;
    std::string whole;

    FIELDS_AFTER(Text, GlitchText, left, right, distance, speed)
};

}
