// Flat-faced solids, and how they get their edges.
#pragma once

#include "Common.h"

#include <glm/geometric.hpp>
#include <glm/vec3.hpp>

namespace platform {

struct Corner
{
    glm::vec3 position;
    glm::vec3 normal;
};

/// A flat polygon, anticlockwise seen from outside by the right hand's rule.
struct Face
{
    std::vector<Corner> corners;
    float shade = 1;             ///< bright edges, dark grooves
};

/// What can be seen of one part of a model.
struct Surface
{
    std::vector<Face> faces;
    std::vector<std::vector<Corner>> hull;       ///< the same without bevels, for shadow and outline

    void Bounds(glm::vec3& low, glm::vec3& high) const;
};

using Points = std::vector<glm::vec3>;

/// Closed, with flat faces.
struct Solid
{
    Points points;
    std::vector<std::vector<int>> faces;
};

inline constexpr float EdgeShade = 1.28f;

glm::vec3 NormalOf(Points const& points);
Face FlatFace(Points const& points, float shade = 1);

/// Cuts the edges off, and draws a groove so far inside each face's border. From afar only broad edges count.
Surface Bevelled(Solid const& solid, float width, float line, bool isFar);

/// Corner numbers, three for each triangle; the polygon may have dents.
std::vector<int> Triangulate(std::vector<Corner> const& polygon);

}
