// Lamps that are lit one by one: three for a stage, five for limit breaks.
#pragma once

#include "platform/ui/RectTransform.h"

namespace ziz {

/// `kit/Stars3` and `kit/Stars5` are its looks.
class Stars : public Component
{
public:
    void Show(int count);

private:
    Ref<RectTransform> lit;

    FIELDS(Stars, lit)
};

}
