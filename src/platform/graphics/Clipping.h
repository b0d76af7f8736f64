// Cuts convex shapes along straight edges.
#pragma once

#include "platform/Geometry.h"

namespace platform {

/// What lies at least so far along `inward` stays.
struct ClipEdge
{
    glm::vec2 inward;
    float limit;
};

inline std::vector<ClipEdge> EdgesOf(Rect const& clip, CutCorners const& cut)
{
    std::vector<ClipEdge> edges{{{1, 0}, clip.min.x}, {{0, 1}, clip.min.y}, {{-1, 0}, -clip.max.x}, {{0, -1}, -clip.max.y}};
    if (cut.size > 0)
        edges.insert(edges.end(), {{{1, -1}, cut.size + cut.frame.min.x - cut.frame.max.y}, {{-1, 1}, cut.size + cut.frame.min.y - cut.frame.max.x}});
    return edges;
}

/// The corners of the part inside, in order. `Point` has a `position`; `blend(a, b, share)` makes one between two.
template <class Point, class Blend>
std::vector<Point> ClipShape(std::span<Point const> corners, std::span<ClipEdge const> edges, Blend blend)
{
    std::vector<Point> inside(corners.begin(), corners.end()), before;
    for (auto const& edge : edges)
    {
        auto const depth = [&](Point const& point) { return edge.inward.x * point.position.x + edge.inward.y * point.position.y - edge.limit; };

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
