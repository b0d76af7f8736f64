// Takes what is behind it out of focus.
#pragma once

#include "platform/ui/Graphic.h"

namespace platform {

class UIBlurImage : public Graphic
{
public:
    UIBlurImage() { SetTouchable(false); }

private:
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;
};

}
