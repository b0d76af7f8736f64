// The area of several values around a point, from the top and clockwise: what a radar chart shows.
#pragma once

#include "platform/ui/Graphic.h"

namespace ziz {

/// On a child of `kit/Radar`, in the colour of its line.
class RadarArea : public Graphic
{
public:
    /// Each from 0 to 1, which is the edge of the chart.
    void SetValues(std::vector<float> wanted);
    std::vector<float> const& Values() const { return values; }

private:
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;

    std::vector<float> values;
    float lineWidth = 6;

    FIELDS_AFTER(Graphic, RadarArea, values, lineWidth)
};

}
