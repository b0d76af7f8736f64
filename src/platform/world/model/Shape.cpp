/*
 * Builds the surfaces of boxes, prisms, lathed bodies and pipes from the few values each one
 * holds. NewShape picks the kind by name, and Make then works out the geometry without changing
 * the shape. Box and prism pass two outlines through Walls to Bevelled, while lathe and pipe stack
 * rings of points that Skin joins into quads. Faces must run anticlockwise seen from outside, so
 * outlines and rings are reversed where the axis asks for it. Make takes no account of the base
 * type's placement, colour and mirroring.
 */
#include "platform/world/model/Shape.h"

#include <glm/trigonometric.hpp>

namespace platform {

using glm::vec2;
using glm::vec3;

namespace {

/// Flat coordinates and height become a place in space.
vec3 Along(Axis axis, vec2 flat, float height)
{
    // Z keeps the sense in which the flat points turn, X and Y mirror it. Turned and Rings
    // therefore look at the axis before they reverse anything.
    switch (axis)
    {
    case Axis::X: return {height, flat.y, flat.x};
    case Axis::Y: return {flat.x, height, flat.y};
    case Axis::Z: break;
    }
    return vec3(flat, height);
}

/// Two outlines of the same number of points, the second one above the first, and walls between them.
Solid Walls(Points bottom, Points const& top)
{
    // Read before the move empties bottom. Both outlines must run anticlockwise seen from the top,
    // or the faces look inwards.
    int const count = int(bottom.size());
    Solid solid{.points = std::move(bottom)};
    solid.points.insert(solid.points.end(), top.begin(), top.end());
    std::vector<int> floor(size_t(count), 0), roof(size_t(count), 0);
    for (int i = 0; i < count; ++i)
    {
        int const next = (i + 1) % count;
        // The floor runs backwards because it is seen from below: 4 points give the floor 3, 2, 1,
        // 0, the roof 4, 5, 6, 7 and the last wall 3, 0, 4, 7.
        floor[size_t(count - 1 - i)] = i;
        roof[size_t(i)] = count + i;
        solid.faces.push_back({i, next, count + next, count + i});
    }
    solid.faces.push_back(floor);
    solid.faces.push_back(roof);
    return solid;
}

struct BoxShape : Shape
{
    Surface Make(bool isFar) const override
    {
        auto const half = size / 2.f;
        Points low, high;
        for (auto const& [x, z] : {std::pair(-1.f, 1.f), {1.f, 1.f}, {1.f, -1.f}, {-1.f, -1.f}})
        {
            low.emplace_back(x * half.x, -half.y, z * half.z);
            // With size.x 2, top.x 0.5 and lean.x 0.25 the base spans -1 to 1 and the top -0.25 to
            // 0.75.
            high.emplace_back(x * half.x * top.x + lean.x, half.y, z * half.z * top.y + lean.y);
        }
        return Bevelled(Walls(low, high), bevel, line, isFar);
    }
    FieldList GetFields() const override { return Fields(); }

    vec3 size{1};
    vec2 top{1};             ///< width and depth of its top
    vec2 lean{0};            ///< shift of its top
    float bevel = 0.12f;
    float line = 0;

    FIELDS_AFTER(Shape, BoxShape, size, top, lean, bevel, line)
};

struct PrismShape : Shape
{
    Surface Make(bool isFar) const override
    {
        auto const scales = ends.value_or(vec2(taper));
        vec2 middle{0};
        for (auto const& point : outline)
            middle += point / float(outline.size());
        Points low, high;
        for (auto const& point : Turned())
        {
            low.push_back(Along(along, middle + (point - middle) * scales.x, -depth / 2));
            high.push_back(Along(along, middle + (point - middle) * scales.y, depth / 2));
        }
        return Bevelled(Walls(low, high), bevel, line, isFar);
    }
    FieldList GetFields() const override { return Fields(); }

    std::vector<vec2> outline;
    Axis along = Axis::Z;
    float depth = 1;
    float taper = 1;
    // x scales the outline at -depth / 2, y at depth / 2, both about the mean of its points.
    std::optional<vec2> ends;
    float bevel = 0.1f;
    float line = 0;

    FIELDS_AFTER(Shape, PrismShape, outline, along, depth, taper, ends, bevel, line)

private:
    /// So that its walls look outside, however it was written.
    std::vector<vec2> Turned() const
    {
        // Twice the signed area, positive if anticlockwise. The square (0,0), (1,0), (1,1), (0,1)
        // gives 2: it stays as written along Z and is reversed along X and Y.
        float area = 0;
        for (size_t i = 0; i < outline.size(); ++i)
        {
            auto const a = outline[i], b = outline[(i + 1) % outline.size()];
            area += a.x * b.y - a.y * b.x;
        }
        auto points = outline;
        if ((area < 0) == (along == Axis::Z))
            std::ranges::reverse(points);
        return points;
    }
};

/// Rings of points become a surface.
class Skin
{
public:
    // Each ring needs as many points as the first, because Columns and At measure only rings[0].
    std::vector<Points> rings;
    bool isRound = true;             ///< joins each ring's last point with its first
    bool isSmoothAround = true;
    bool isSmoothAlong = false;

    Surface Make() const
    {
        Surface surface;
        for (int row = 0; row < Rows(); ++row)
            for (int column = 0; column < Columns(); ++column)
                AddFace(surface, row, column);
        return surface;
    }

private:
    int Rows() const { return int(rings.size()) - 1; }
    int Columns() const { return int(rings[0].size()) - !isRound; }
    vec3 At(int row, int column) const { return rings[size_t(row)][size_t(column) % rings[0].size()]; }

    vec3 Normal(int row, int column) const
    {
        // A round skin goes on at its other side; at an open border the last quad stands in for
        // the neighbour it lacks.
        column = isRound ? (column + Columns()) % Columns() : std::clamp(column, 0, Columns() - 1);
        row = std::clamp(row, 0, Rows() - 1);
        return NormalOf({At(row, column), At(row, column + 1), At(row + 1, column + 1), At(row + 1, column)});
    }

    // Averages the four quads that meet at a corner, with up and right -1 or 1 towards the
    // neighbours. A 0 counts the quad's own row or column twice, so 0, 0 gives its flat normal.
    vec3 Normal(int row, int column, int up, int right) const
    {
        return glm::normalize(Normal(row, column) + Normal(row, column + right) + Normal(row + up, column) + Normal(row + up, column + right));
    }

    void AddFace(Surface& surface, int row, int column) const
    {
        auto const isSame = [](Corner const& one, Corner const& other) { return glm::distance(one.position, other.position) < 1e-4f; };
        Face face;
        std::vector<Corner> hull;
        for (auto const& [up, right] : {std::pair(-1, -1), {-1, 1}, {1, 1}, {1, -1}})
        {
            auto const place = At(row + (up + 1) / 2, column + (right + 1) / 2);
            Corner const corner{place, Normal(row, column, isSmoothAlong ? up : 0, isSmoothAround ? right : 0)};
            // Where a ring shrinks to one point, two corners coincide and the quad becomes a
            // triangle. If both its rings do, fewer than 3 corners remain and nothing is added.
            if (!face.corners.empty() && isSame(corner, face.corners.back()))
                continue;
            face.corners.push_back(corner);
            // Averaged both ways even where the face is flat, so that quads sharing a ring point
            // agree on its normal.
            hull.push_back({place, Normal(row, column, up, right)});
        }
        if (isSame(face.corners.front(), face.corners.back()))
        {
            face.corners.pop_back();
            hull.pop_back();
        }
        if (face.corners.size() < 3)
            return;
        surface.faces.push_back(std::move(face));
        surface.hull.push_back(std::move(hull));
    }
};

struct LatheShape : Shape
{
    Surface Make(bool isFar) const override
    {
        // 12 sides become 7 from afar. Smoothing goes by sides, not by this number, so a round
        // body keeps its round shading.
        int const shown = isFar && sides > 6 ? sides / 2 + 1 : sides;
        bool const isWhole = arc.x == arc.y;
        Skin skin{.rings = Rings(shown, isWhole), .isRound = isWhole, .isSmoothAround = sides > 6, .isSmoothAlong = smooth};
        auto surface = skin.Make();
        if (!isWhole)
            AddCaps(surface, skin.rings);
        return surface;
    }
    FieldList GetFields() const override { return Fields(); }

    std::vector<vec2> profile;       ///< radius and height
    Axis along = Axis::Y;
    int sides = 12;                  ///< flat up to 6
    // Degrees from the flat y towards the flat x; equal values mean a whole turn. The second must
    // be the larger, or the walls look inwards.
    vec2 arc{0};                     ///< of a curved plate, whose profile is a closed loop: up outside, down inside
    bool smooth = false;
    bool open = false;

    FIELDS_AFTER(Shape, LatheShape, profile, along, sides, arc, smooth, open)

private:
    std::vector<Points> Rings(int shown, bool isWhole) const
    {
        auto points = profile;
        if (isWhole && !open)
        {
            // Points on the axis close both ends. If the profile already starts or ends there, the
            // doubled ring gives quads without area, which Skin drops.
            points.insert(points.begin(), {0, profile.front().y});
            points.emplace_back(0, profile.back().y);
        }
        if (!isWhole)
            points.push_back(profile.front());

        std::vector<Points> rings;
        for (auto const& point : points)
        {
            auto& ring = rings.emplace_back();
            for (int i = 0; i < shown + !isWhole; ++i)
            {
                // The half step puts 4 sides at 45, 135, 225 and 315 degrees, with walls parallel
                // to the axes. An arc includes both ends: 0 to 90 with 3 sides gives 0, 30, 60,
                // 90.
                auto const angle = glm::radians(isWhole ? 360 * (float(i) + 0.5f) / float(shown) : glm::mix(arc.x, arc.y, float(i) / float(shown)));
                ring.push_back(Along(along, vec2(std::sin(angle), std::cos(angle)) * point.x, point.y));
            }
            // The angles run clockwise in the flat plane, which Along mirrors for X and Y but not
            // for Z.
            if (along == Axis::Z)
                std::ranges::reverse(ring);
        }
        return rings;
    }

    static void AddCaps(Surface& surface, std::vector<Points> const& rings)
    {
        for (size_t const end : {size_t(0), rings[0].size() - 1})
        {
            Points cap;
            // The last ring repeats the first and is left out. The far cap is reversed below so
            // that both look away from the plate.
            for (size_t i = 0; i + 1 < rings.size(); ++i)
                cap.push_back(rings[i][end]);
            if (end > 0)
                std::ranges::reverse(cap);
            surface.faces.push_back(FlatFace(cap, EdgeShade));
            surface.hull.push_back(surface.faces.back().corners);
        }
    }
};

struct PipeShape : Shape
{
    Surface Make(bool isFar) const override
    {
        auto const way = Way(isFar ? (Steps() + 1) / 2 : Steps());
        Skin skin{.isSmoothAround = sides > 4};
        vec3 side{0.31f, 0.17f, 0.93f};
        for (size_t i = 0; i < way.size(); ++i)
        {
            auto const ahead = glm::normalize(way[std::min(i + 1, way.size() - 1)] - way[i ? i - 1 : 0]);
            // Each ring takes over the side of the one before, less its part along the path, so
            // the pipe bends without twisting.
            side = glm::normalize(side - ahead * glm::dot(side, ahead));
            skin.rings.push_back(Ring(way[i], side, glm::cross(ahead, side), RadiusAt(float(i) / float(way.size() - 1)), isFar ? 4 : sides));
        }
        auto const count = skin.rings[0].size();
        // Rings with all points in one place close the ends with triangles.
        skin.rings.insert(skin.rings.begin(), Points(count, way.front()));
        skin.rings.emplace_back(count, way.back());
        return skin.Make();
    }
    FieldList GetFields() const override { return Fields(); }

    std::vector<vec3> path;
    std::vector<float> radius{0.2f};         ///< along the way
    int sides = 6;
    int steps = 0;

    FIELDS_AFTER(Shape, PipeShape, path, radius, sides, steps)

private:
    int Steps() const { return steps > 0 ? steps : path.size() > 2 ? 3 : 1; }

    float RadiusAt(float share) const
    {
        // Radii are spread over the way's points by number, not by distance. With 0.2, 0.4, 0.1 a
        // share of 0.75 gives place 1.5, halfway from 0.4 to 0.1: 0.25.
        auto const place = share * float(radius.size() - 1);
        auto const lower = std::min(size_t(place), radius.size() - 1);
        return glm::mix(radius[lower], radius[std::min(lower + 1, radius.size() - 1)], place - float(lower));
    }

    static Points Ring(vec3 middle, vec3 side, vec3 up, float radius, int sides)
    {
        Points ring;
        for (int i = 0; i < sides; ++i)
        {
            auto const angle = glm::radians(360 * float(i) / float(sides));
            ring.push_back(middle + (side * std::cos(angle) + up * std::sin(angle)) * radius);
        }
        return ring;
    }

    /// Bends through all points.
    Points Way(int count) const
    {
        Points way;
        int const last = int(path.size()) - 1;
        auto const at = [&](int i) { return path[size_t(std::clamp(i, 0, last))]; };
        for (int i = 0; i < last; ++i)
            for (int step = 0; step < count + (i == last - 1); ++step)
            {
                auto const t = float(step) / float(count);
                auto const a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
                // A Catmull-Rom curve from b at t = 0 to c at t = 1. The next stretch adds c as
                // its own b, and only the last one takes an extra step: 3 path points with 3 steps
                // give 7 points.
                way.push_back(0.5f * (2.f * b + (c - a) * t + (2.f * a - 5.f * b + 4.f * c - d) * t * t + (3.f * b - a - 3.f * c + d) * t * t * t));
            }
        return way;
    }
};

}

std::unique_ptr<Shape> NewShape(std::string_view name)
{
    if (name == "Box")
        return std::make_unique<BoxShape>();
    if (name == "Prism")
        return std::make_unique<PrismShape>();
    if (name == "Lathe")
        return std::make_unique<LatheShape>();
    return name == "Pipe" ? std::make_unique<PipeShape>() : nullptr;
}

}
