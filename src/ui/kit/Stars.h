// The five stars of limit breaks, lit one after another.
#pragma once

#include "platform/ui/RectTransform.h"

namespace ziz {

/// `kit/Stars5` is its look.
class Stars : public Component
{
public:
    /// Golden are those of a pilot who has learnt all that he can.
    void Show(int count, bool isGolden = false);

private:
    bool areGolden = false;
    Ref<RectTransform> lit;

    FIELDS(Stars, lit)
};

}
