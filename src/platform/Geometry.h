// Rectangles and transforms of the plane. Everywhere in the program y grows upward.
#pragma once

#include "platform/Fields.h"

namespace platform {

struct Rect
{
    glm::vec2 min{0};
    glm::vec2 max{0};

    static Rect At(glm::vec2 corner, glm::vec2 size) { return {corner, corner + size}; }

    glm::vec2 Size() const { return max - min; }
    glm::vec2 Center() const { return (min + max) * 0.5f; }
    bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
    bool operator==(Rect const&) const = default;

    bool Contains(glm::vec2 point) const
    {
        return point.x >= min.x && point.y >= min.y && point.x < max.x && point.y < max.y;
    }

    bool Contains(Rect const& other) const
    {
        return other.min.x >= min.x && other.min.y >= min.y && other.max.x <= max.x && other.max.y <= max.y;
    }

    /// What both cover; empty if they don't touch.
    Rect operator&(Rect const& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }

    FIELDS(Rect, min, max)
};

/// The upper left and the lower right corner of a rectangle, cut off so far from it.
struct CutCorners
{
    Rect frame;
    float size = 0;

    bool operator==(CutCorners const&) const = default;
};

/// Takes points from one plane to another: move, turn, scale and slant in any mix.
struct Affine
{
    glm::vec2 x{1, 0};       ///< where a step to the right goes
    glm::vec2 y{0, 1};       ///< where a step upward goes
    glm::vec2 origin{0};

    static Affine Move(glm::vec2 by) { return {.origin = by}; }
    static Affine Scale(glm::vec2 by) { return {.x = {by.x, 0}, .y = {0, by.y}}; }
    static Affine Turn(float radians);

    glm::vec2 operator()(glm::vec2 point) const { return x * point.x + y * point.y + origin; }
    Affine operator*(Affine const& first) const;
    bool operator==(Affine const&) const = default;

    /// The way back. A transform that flattens everything has none: all points then go to the origin.
    Affine Inverse() const;

    /// The smallest upright rectangle around the transformed one.
    Rect Bounds(Rect const& rect) const;
};

}
