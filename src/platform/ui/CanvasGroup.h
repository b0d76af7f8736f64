// Settings for everything on an object and below it, and the edge beyond which nothing of it is seen.
#pragma once

#include "platform/ui/Widget.h"

namespace platform {

class CanvasGroup : public Widget
{
public:
    CanvasGroup();
    ~CanvasGroup() override;

    float alpha = 1;
    bool interactable = true;
    bool blocksTouches = true;           ///< off lets touches through to what is behind
    bool ignoreParentGroups = false;

    /// Whether the groups from this rectangle upward let controls take input.
    static bool AllowInput(RectTransform const& rect);

    FIELDS(CanvasGroup, alpha, interactable, blocksTouches, ignoreParentGroups)
};

/// What is below the object is seen and touched only inside its rectangle.
class Mask : public Widget
{
public:
    Mask();
    ~Mask() override;

    float cut = 0;                       ///< of its upper left and lower right corner

    FIELDS(Mask, cut)
};

}
