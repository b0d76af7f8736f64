// Cuts convex shapes at the edges of an upright rectangle.
#pragma once

#include "platform/Geometry.h"

namespace platform {

/// The corners of the part inside, in order. `Point` has a `position`; `blend(a, b, share)` makes one between two.
template <class Point, class Blend>
std::vector<Point> ClipShape(std::span<Point const> corners, Rect const& clip, Blend blend)
{
    std::vector<Point> inside(corners.begin(), corners.end()), before;
    for (int edge = 0; edge < 4; ++edge)
    {
        int const axis = edge % 2;
        bool const isUpper = edge >= 2;
        float const limit = isUpper ? clip.max[axis] : clip.min[axis];
        auto const depth = [&](Point const& point) { return (point.position[axis] - limit) * (isUpper ? -1 : 1); };

        before.swap(inside);
        inside.clear();
        for (size_t i = 0; i < before.size(); ++i)
        {
            Point const& from = before[i];
            Point const& to = before[(i + 1) % before.size()];
            float const fromDepth = depth(from), toDepth = depth(to);
            if (fromDepth >= 0)
                inside.push_back(from);
            if ((fromDepth > 0 && toDepth < 0) || (fromDepth < 0 && toDepth > 0))
                inside.push_back(blend(from, to, fromDepth / (fromDepth - toDepth)));
        }
    }
    return inside;
}

}
