// The area of several values around a point, from the top and clockwise: what a radar chart shows.
#pragma once

#include "platform/content/Tween.h"
#include "platform/ui/Graphic.h"

namespace ziz {

/// On a child of `kit/Radar`, in the colour of its line.
class RadarArea : public Graphic
{
public:
    /// Each from 0 to 1, which is the edge of the chart. The area grows from the values before.
    void SetValues(std::vector<float> wanted);
    /// Once more, from the middle.
    void GrowAgain();

private:
    void OnEnable() override { GrowAgain(); }
    void Grow();
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;

    std::vector<float> values, before;
    float share = 1;                 ///< of the way from one to the other
    Tween growing;
    float lineWidth = 6;

    FIELDS_AFTER(Graphic, RadarArea, values, lineWidth)
};

}
