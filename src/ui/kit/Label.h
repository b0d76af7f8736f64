#pragma once

#include "platform/ui/Text.h"

namespace ziz {

/// A tag, a plate or a price, by the text on it: `Ref<Label> tries;`
class Label : public Component
{
public:
    /// Without a text it is hidden.
    void SetText(std::string text);
    void SetTextColor(Color const& color);
};

}
