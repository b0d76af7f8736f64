#pragma once

#include "platform/ui/Text.h"

namespace ziz {

/// A text that can't be read yet: its letters are out of order, and two coloured shadows of it tremble.
class GlitchText : public Component
{
public:
    void Show(std::string text, bool isBroken);

private:
    void OnUpdate() override;

    bool isBroken = false;
    Ref<Text> whole, red, blue;

    FIELDS(GlitchText, whole, red, blue)
};

}
