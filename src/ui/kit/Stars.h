// The five stars of limit breaks, lit one after another.
#pragma once

#include "platform/ui/RectTransform.h"

namespace ziz {

/// `kit/Stars5` is its look.
class Stars : public Component
{
public:
    void Show(int count);

private:
    Ref<RectTransform> lit;

    FIELDS(Stars, lit)
};

}
