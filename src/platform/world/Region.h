// A part of space: what a thing takes up, or where to look for things.
#pragma once

#include "platform/Enum.h"
#include "platform/Fields.h"

#include <glm/mat4x4.hpp>

namespace platform {

ENUM(RegionShape, Sphere, Capsule, Box, Fan)

/// In a space of its own: right is +x, up is +y, forward is +z. A place, such as an object's world matrix, puts it into the world.
struct Region
{
    RegionShape shape = RegionShape::Sphere;
    glm::vec3 center{0};
    float radius = 1;
    float height = 2;            ///< of a capsule, with both its ends, and of a fan, upward from its centre
    glm::vec3 size{1};           ///< of a box
    glm::vec2 angles{-180, 180}; ///< of a fan: degrees from forward towards the right

    static constexpr float FlatHeight = 20;

    static Region Sphere(float radius, glm::vec3 center = glm::vec3(0)) { return {RegionShape::Sphere, center, radius}; }
    static Region Capsule(float radius, float height, glm::vec3 center = glm::vec3(0)) { return {RegionShape::Capsule, center, radius, height}; }
    static Region Box(glm::vec3 size, glm::vec3 center = glm::vec3(0)) { return {.shape = RegionShape::Box, .center = center, .size = size}; }

    /// The flat ones stand on the ground, 20 high.
    static Region Circle(float radius) { return Fan(radius, -180, 180); }
    static Region Fan(float radius, float from, float to)
    {
        return {.shape = RegionShape::Fan, .radius = radius, .height = FlatHeight, .angles = {from, to}};
    }
    /// From its place ahead, or with its middle there.
    static Region Rectangle(float width, float length, bool isCentred = false)
    {
        return Box({width, FlatHeight, length}, {0, FlatHeight / 2, isCentred ? 0 : length / 2});
    }

    bool operator==(Region const&) const = default;

    FIELDS(Region, shape, center, radius, height, size, angles)
};

/// The two straight sides of a fan, as ways on the ground.
struct FanSides
{
    explicit FanSides(Region const& region);

    /// Whether a point lies between them, however far away.
    bool Holds(glm::vec2 point) const;

    glm::vec2 first, last;
    float sweep;
};

/// A region at its place, ready to be compared with many others.
class PlacedRegion
{
public:
    PlacedRegion(Region const& region, glm::mat4 const& place);

    /// Whether they have a point in common.
    bool Touches(Region const& other, glm::mat4 const& otherPlace) const;

    /// A ball around all of it.
    glm::vec3 middle;
    float reach;

private:
    std::optional<bool> TouchesRound(Region const& round, glm::mat4 const& otherPlace) const;

    Region const& region;
    glm::mat4 const& place;
    FanSides sides;
    glm::mat4 inside;            ///< from the world into the region's space
    float scale;
};

/// Whether they have a point in common.
bool AreTouching(Region const& one, glm::mat4 const& place, Region const& other, glm::mat4 const& otherPlace);
/// The point of the region that is nearest to this one, which is itself if it lies inside.
glm::vec3 NearestPoint(Region const& region, glm::mat4 const& place, glm::vec3 point);
/// How far a ray goes until it meets the region; none if it passes by. `way` has the length 1.
std::optional<float> RayDistance(Region const& region, glm::mat4 const& place, glm::vec3 from, glm::vec3 way);

}
