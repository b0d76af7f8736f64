// What all parts of the user interface have in common: a rectangle.
#pragma once

#include "platform/ui/RectTransform.h"

namespace platform {

class Widget : public Component
{
public:
    /// The object gets a rectangle of this size if it has none.
    explicit Widget(glm::vec2 size = {100, 100});

    RectTransform& rect;

private:
    Keep rectMemory;     // tasks of a widget go on after it has ended
};

}
