// The sign of an attribute, with its step on the corner: 2 is 20 % more damage to the colour that it beats.
#pragma once

#include "master/Enums.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

/// `kit/Attribute` is its look.
class AttributeMark : public Component
{
public:
    static constexpr int AnyStep = std::numeric_limits<int>::min();

    /// The coefficient is in percent. A step below the least one isn't shown.
    void Show(AttributeType attribute, int coefficient, int leastStep = 1);

private:
    Ref<Image> sign, badge;
    Ref<Text> step;

    FIELDS(AttributeMark, sign, badge, step)
};

}
