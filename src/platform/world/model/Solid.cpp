/*
 * Turns a closed solid into a surface with cut edges, grooves and a hull, and holds the polygon
 * helpers for that. Bevelled runs a Beveller, whose constructor does all the work: it draws the
 * faces inwards by one common width, then closes the gaps with a strip for each edge and a small
 * face for each point. If the width comes out as 0, the faces stay in place and the hull takes the
 * solid's own points. Neighbours are found by their shared edge, so two faces must run along it in
 * opposite directions.
 */
#include "platform/world/model/Solid.h"

#include <numeric>

namespace platform {

using glm::vec3;

namespace {

// From afar a bevel of 0.12 counts as 0, while 0.25 and more stay.
constexpr float BroadEdge = 0.25f;
constexpr float HullInset = 0.5f;        ///< keeps the hull's corners from standing out

/// The polygon with all its edges moved inwards.
Points Inset(Points const& points, float width)
{
    auto const normal = NormalOf(points);
    auto const count = points.size();
    Points result(count);
    for (size_t i = 0; i < count; ++i)
    {
        auto const before = glm::cross(normal, glm::normalize(points[i] - points[(i + count - 1) % count]));
        auto const after = glm::cross(normal, glm::normalize(points[(i + 1) % count] - points[i]));
        // A right corner moves by width along both edges, a point on a straight line by width
        // once. The floor of 0.3 keeps sharp corners from shooting far inwards, at the price of a
        // narrower inset there.
        result[i] = points[i] + (before + after) * (width / std::max(0.3f, 1 + glm::dot(before, after)));
    }
    return result;
}

float ShortestEdge(Points const& points)
{
    float shortest = HUGE_VALF;
    for (size_t i = 0; i < points.size(); ++i)
        shortest = std::min(shortest, glm::distance(points[i], points[(i + 1) % points.size()]));
    return shortest;
}

Points PointsOf(Solid const& solid, std::vector<int> const& face)
{
    Points points;
    for (int i : face)
        points.push_back(solid.points[size_t(i)]);
    return points;
}

/// A face with a groove that runs along its border, if there is room for it.
void AddPanel(Surface& surface, Points const& points, float line, bool isFar)
{
    // The wider, the paler: what is thinner than a pixel breaks into dots.
    auto const width = isFar ? 0.2f : 0.09f, shade = isFar ? 0.8f : 0.5f;
    surface.faces.push_back(FlatFace(points));
    // Grooves on opposite sides take up twice line + width, so the shortest edge must be a little
    // longer. Near by, a line of 0.1 needs 2.05 * 0.19 = 0.39.
    if (line <= 0 || ShortestEdge(points) < std::max(3 * line, 2.05f * (line + width)))
        return;

    auto outer = Inset(points, line), inner = Inset(points, line + width);
    // Lifted off the face, since in the same plane the two would fight for the same pixels.
    for (auto* ring : {&outer, &inner})
        for (auto& point : *ring)
            point += NormalOf(points) * 0.02f;
    for (size_t i = 0; i < outer.size(); ++i)
    {
        auto const next = (i + 1) % outer.size();
        surface.faces.push_back(FlatFace({outer[i], outer[next], inner[next], inner[i]}, shade));
    }
}

void AddHull(Surface& surface, Solid const& solid)
{
    Points normals(solid.points.size(), vec3(0));
    for (auto const& face : solid.faces)
        for (int i : face)
            normals[size_t(i)] += NormalOf(PointsOf(solid, face));
    for (auto const& face : solid.faces)
    {
        auto& polygon = surface.hull.emplace_back();
        // Polygons that share a point share its summed normal. The tiny addition keeps normalize
        // from dividing by zero where the normals cancel out.
        for (int i : face)
            polygon.push_back({solid.points[size_t(i)], glm::normalize(normals[size_t(i)] + vec3(1e-6f))});
    }
}

/// The solid's faces, drawn in, and the strips and corners that close the gaps between them.
class Beveller
{
public:
    Beveller(Solid const& solid, float width, float line, bool isFar) : solid(solid)
    {
        for (auto const& face : solid.faces)
        {
            auto const points = PointsOf(solid, face);
            // The narrowest face sets the width for the whole solid, so insetting waits for a
            // second loop. With square corners, a shortest edge of 0.2 allows 0.084 and keeps
            // 0.032 of its length.
            width = std::min(width, ShortestEdge(points) * 0.42f);
            for (size_t i = 0; i < face.size(); ++i)
                edges[{face[i], face[(i + 1) % face.size()]}] = {insets.size(), i};
            insets.push_back(points);
        }
        for (auto& points : insets)
        {
            points = Inset(points, width);
            AddPanel(surface, points, line, isFar);
        }
        if (width > 0)
            AddEdges();
        else
            AddHull(surface, solid);
    }

    Surface surface;

private:
    struct Place
    {
        size_t face, corner;
    };

    vec3 At(size_t face, size_t corner) const { return insets[face][corner % insets[face].size()]; }

    void AddEdges()
    {
        auto hull = solid;
        std::vector<bool> isDone(solid.points.size());
        for (auto const& [edge, place] : edges)
        {
            auto const [from, to] = edge;
            // The neighbour runs the same edge backwards, so its corner is at to and the next one
            // at from. A solid that isn't closed makes at() throw.
            auto const [other, otherCorner] = edges.at({to, from});
            if (from < to)
                surface.faces.push_back(FlatFace({At(place.face, place.corner), At(other, otherCorner + 1), At(other, otherCorner), At(place.face, place.corner + 1)}, EdgeShade));
            if (isDone[size_t(from)])
                continue;
            isDone[size_t(from)] = true;
            auto const around = Around(from, place);
            auto const middle = std::accumulate(around.begin(), around.end(), vec3(0)) / float(around.size());
            // A unit box with bevel 0.12 has its drawn-in corners 0.08 inwards on average along
            // each axis; half of that moves the hull's corner from 0.5 to 0.46.
            hull.points[size_t(from)] = glm::mix(solid.points[size_t(from)], middle, HullInset);
            surface.faces.push_back(FlatFace(around, EdgeShade));
        }
        AddHull(surface, hull);
    }

    /// The corners of all faces that met in this point.
    Points Around(int point, Place const& start) const
    {
        Points around;
        // Steps over the edge that leaves the point into the next face, until the first face comes
        // round again. This goes clockwise seen from outside, hence the reversal at the end.
        for (auto at = start; around.empty() || at.face != start.face;)
        {
            around.push_back(At(at.face, at.corner));
            auto const& loop = solid.faces[at.face];
            auto const next = edges.at({loop[(at.corner + 1) % loop.size()], point});
            at = {next.face, (next.corner + 1) % solid.faces[next.face].size()};
        }
        std::ranges::reverse(around);
        return around;
    }

    // Borrowed: the solid must outlive the Beveller.
    Solid const& solid;
    std::vector<Points> insets;
    std::map<std::pair<int, int>, Place> edges;
};

}

vec3 NormalOf(Points const& points)
{
    // Triangles from the first point add up to twice the area along the normal, and those over a
    // dent subtract themselves. A polygon without area gets straight up instead of a division by
    // zero.
    vec3 sum{0};
    for (size_t i = 0; i < points.size(); ++i)
        sum += glm::cross(points[i] - points[0], points[(i + 1) % points.size()] - points[0]);
    auto const length = glm::length(sum);
    return length > 1e-9f ? sum / length : vec3(0, 1, 0);
}

Face FlatFace(Points const& points, float shade)
{
    Face face{.shade = shade};
    auto const normal = NormalOf(points);
    for (auto const& point : points)
        face.corners.push_back({point, normal});
    return face;
}

Surface Bevelled(Solid const& solid, float width, float line, bool isFar)
{
    return Beveller(solid, isFar && width < BroadEdge ? 0 : width, line, isFar).surface;
}

void Surface::Bounds(vec3& low, vec3& high) const
{
    // An empty hull leaves low at infinity and high at minus infinity.
    low = vec3(HUGE_VALF);
    high = -low;
    for (auto const& polygon : hull)
        for (auto const& corner : polygon)
        {
            low = glm::min(low, corner.position);
            high = glm::max(high, corner.position);
        }
}

/// Cuts off one ear after the other.
std::vector<int> Triangulate(std::vector<Corner> const& polygon)
{
    std::vector<int> rest(polygon.size()), triangles;
    std::iota(rest.begin(), rest.end(), 0);
    if (polygon.size() > 4)
    {
        Points points;
        for (auto const& corner : polygon)
            points.push_back(corner.position);
        auto const normal = NormalOf(points);
        // Positive if the way from a over b to c turns left, seen from outside.
        auto const turn = [&](int a, int b, int c) {
            return glm::dot(normal, glm::cross(points[size_t(b)] - points[size_t(a)], points[size_t(c)] - points[size_t(b)]));
        };
        // A full round without an ear ends the search, so a polygon that crosses itself can't loop
        // forever.
        for (size_t i = 0, misses = 0; rest.size() > 3 && misses <= rest.size(); i = (i + 1) % rest.size())
        {
            int const a = rest[i], b = rest[(i + 1) % rest.size()], c = rest[(i + 2) % rest.size()];
            bool const isEar = turn(a, b, c) > 0 && std::ranges::none_of(rest, [&](int p) {
                return p != a && p != b && p != c && turn(a, b, p) >= 0 && turn(b, c, p) >= 0 && turn(c, a, p) >= 0;
            });
            if (!isEar)
            {
                ++misses;
                continue;
            }
            triangles.insert(triangles.end(), {a, b, c});
            rest.erase(rest.begin() + ptrdiff_t((i + 1) % rest.size()));
            misses = 0;
            if (i >= rest.size())
                i = 0;
        }
    }
    // Joins what is left: the last triangle, a polygon of up to 4 corners, or the rest after a
    // failed search. Five corners lose two ears first and make three triangles in all; fewer than
    // 3 make none.
    for (size_t i = 1; i + 1 < rest.size(); ++i)
        triangles.insert(triangles.end(), {rest[0], rest[i], rest[i + 1]});
    return triangles;
}

}
