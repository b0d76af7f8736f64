#include "Shapes.h"

namespace look {

static constexpr float EdgeShade = 1.28f, BroadEdge = 0.25f;
static constexpr float HullInset = 0.5f;    ///< keeps the hull's corners from standing out

using Points = std::vector<glm::vec3>;

/// Closed, with flat faces.
struct Solid
{
    Points points;
    std::vector<std::vector<int>> faces;
};

static glm::vec3 NormalOf(Points const& points)
{
    glm::vec3 sum{0};
    for (size_t i = 0; i < points.size(); ++i)
        sum += glm::cross(points[i] - points[0], points[(i + 1) % points.size()] - points[0]);
    auto const length = glm::length(sum);
    return length > 1e-9f ? sum / length : glm::vec3(0, 1, 0);
}

static Face FlatFace(Points const& points, float shade = 1)
{
    Face face{.shade = shade};
    for (auto const& point : points)
        face.corners.push_back({point, NormalOf(points)});
    return face;
}

/// The polygon with all its edges moved inwards.
static Points Inset(Points const& points, float width)
{
    auto const normal = NormalOf(points);
    auto const count = points.size();
    Points result(count);
    for (size_t i = 0; i < count; ++i)
    {
        auto const a = glm::cross(normal, glm::normalize(points[i] - points[(i + count - 1) % count]));
        auto const b = glm::cross(normal, glm::normalize(points[(i + 1) % count] - points[i]));
        result[i] = points[i] + (a + b) * (width / std::max(0.3f, 1 + glm::dot(a, b)));
    }
    return result;
}

static float ShortestEdge(Points const& points)
{
    float shortest = 1e9f;
    for (size_t i = 0; i < points.size(); ++i)
        shortest = std::min(shortest, glm::distance(points[i], points[(i + 1) % points.size()]));
    return shortest;
}

static void AddRing(Shape& shape, Points const& outer, Points const& inner, float shade)
{
    for (size_t i = 0; i < outer.size(); ++i)
    {
        auto const next = (i + 1) % outer.size();
        shape.faces.push_back(FlatFace({outer[i], outer[next], inner[next], inner[i]}, shade));
    }
}

/// A face with a groove that runs along its border, if there is room for it.
static void AddPanel(Shape& shape, Points const& points, float line, bool isFar)
{
    // The wider, the paler: what is thinner than a pixel breaks into dots.
    auto const width = isFar ? 0.2f : 0.09f, shade = isFar ? 0.8f : 0.5f;
    shape.faces.push_back(FlatFace(points));
    if (line <= 0 || ShortestEdge(points) < std::max(3 * line, 2.05f * (line + width)))
        return;
    auto outer = Inset(points, line), inner = Inset(points, line + width);
    for (auto* ring : {&outer, &inner})
        for (auto& point : *ring)
            point += NormalOf(points) * 0.02f;
    AddRing(shape, outer, inner, shade);
}

static void AddHull(Shape& shape, Solid const& solid)
{
    Points normals(solid.points.size(), glm::vec3(0));
    std::vector<Points> faces;
    for (auto const& face : solid.faces)
    {
        auto& points = faces.emplace_back();
        for (int i : face)
            points.push_back(solid.points[i]);
        for (int i : face)
            normals[i] += NormalOf(points);
    }
    for (auto const& face : solid.faces)
    {
        auto& polygon = shape.hull.emplace_back();
        for (int i : face)
            polygon.push_back({solid.points[i], glm::normalize(normals[i] + glm::vec3(1e-6f))});
    }
}

static Shape Bevelled(Solid const& solid, float width, float line, bool isFar)
{
    if (isFar && width < BroadEdge)
        width = 0;
    Shape shape;
    std::vector<Points> insets;
    std::map<std::pair<int, int>, std::pair<int, int>> edges;    // from, to: face, corner
    for (auto const& face : solid.faces)
    {
        Points points;
        for (int i : face)
            points.push_back(solid.points[i]);
        width = std::min(width, ShortestEdge(points) * 0.42f);
        for (size_t i = 0; i < face.size(); ++i)
            edges[{face[i], face[(i + 1) % face.size()]}] = {int(insets.size()), int(i)};
        insets.push_back(std::move(points));
    }
    for (auto& points : insets)
    {
        points = Inset(points, width);
        AddPanel(shape, points, line, isFar);
    }
    if (width <= 0)
    {
        AddHull(shape, solid);
        return shape;
    }

    auto hull = solid;
    auto const at = [&](int face, int corner) { return insets[face][corner % insets[face].size()]; };
    std::vector<bool> isDone(solid.points.size());
    for (auto const& [edge, place] : edges)
    {
        auto const [face, corner] = place;
        auto const [other, otherCorner] = edges.at({edge.second, edge.first});
        if (edge.first < edge.second)
            shape.faces.push_back(FlatFace({at(face, corner), at(other, otherCorner + 1), at(other, otherCorner), at(face, corner + 1)}, EdgeShade));
        if (isDone[edge.first])
            continue;

        isDone[edge.first] = true;
        Points around;
        for (auto [f, c] = place; around.empty() || f != face;)
        {
            around.push_back(at(f, c));
            auto const& loop = solid.faces[f];
            auto const [nextFace, nextCorner] = edges.at({loop[(c + 1) % loop.size()], edge.first});
            f = nextFace;
            c = (nextCorner + 1) % int(solid.faces[f].size());
        }
        std::ranges::reverse(around);
        auto const middle = std::accumulate(around.begin(), around.end(), glm::vec3(0)) / float(around.size());
        hull.points[edge.first] = glm::mix(solid.points[edge.first], middle, HullInset);
        shape.faces.push_back(FlatFace(around, EdgeShade));
    }
    AddHull(shape, hull);
    return shape;
}

/// Two outlines of the same number of points, the second one above the first, and walls between them.
static Solid Walls(Points bottom, Points const& top)
{
    int const count = int(bottom.size());
    Solid solid{.points = std::move(bottom)};
    solid.points.insert(solid.points.end(), top.begin(), top.end());
    std::vector<int> floor(count), roof(count);
    for (int i = 0; i < count; ++i)
    {
        int const next = (i + 1) % count;
        floor[count - 1 - i] = i;
        roof[i] = count + i;
        solid.faces.push_back({i, next, count + next, count + i});
    }
    solid.faces.push_back(floor);
    solid.faces.push_back(roof);
    return solid;
}

static Shape MakeBox(Members const& members, bool isFar)
{
    auto const half = members.Vector("size", glm::vec3(1)) / 2.f;
    auto const top = members.Pair("top", {1, 1}), lean = members.Pair("lean");
    Points low, high;
    for (auto const& [x, z] : {std::pair(-1, 1), {1, 1}, {1, -1}, {-1, -1}})
    {
        low.emplace_back(x * half.x, -half.y, z * half.z);
        high.emplace_back(x * half.x * top.x + lean.x, half.y, z * half.z * top.y + lean.y);
    }
    return Bevelled(Walls(low, high), members.Number("bevel", 0.12f), members.Number("line"), isFar);
}

/// Flat coordinates and height become a place in space.
static glm::vec3 Along(std::string const& axis, glm::vec2 flat, float height)
{
    if (axis == "X")
        return {height, flat.y, flat.x};
    return axis == "Y" ? glm::vec3(flat.x, height, flat.y) : glm::vec3(flat, height);
}

static Shape MakePrism(Members const& members, bool isFar)
{
    auto const axis = members.Word("along", "Z");
    auto const depth = members.Number("depth", 1) / 2, taper = members.Number("taper", 1);
    auto const ends = members.Pair("ends", {taper, taper});
    glm::vec2 center{0};
    std::vector<glm::vec2> outline;
    for (auto const& point : members.List("outline"))
        center += outline.emplace_back(point.at(0), point.at(1));
    center /= float(std::max<size_t>(1, outline.size()));

    float area = 0;
    for (size_t i = 0; i < outline.size(); ++i)
    {
        auto const a = outline[i], b = outline[(i + 1) % outline.size()];
        area += a.x * b.y - a.y * b.x;
    }
    if ((area < 0) == (axis == "Z"))
        std::ranges::reverse(outline);

    Points low, high;
    for (auto const point : outline)
    {
        low.push_back(Along(axis, center + (point - center) * ends.x, -depth));
        high.push_back(Along(axis, center + (point - center) * ends.y, depth));
    }
    return Bevelled(Walls(low, high), members.Number("bevel", 0.1f), members.Number("line"), isFar);
}

/// Rings of points become a surface. `isRound` joins each ring's last point with its first.
static Shape Skin(std::vector<Points> const& rings, bool isRound, bool isSmoothAround, bool isSmoothAlong)
{
    int const count = int(rings[0].size()), columns = isRound ? count : count - 1, rows = int(rings.size()) - 1;
    auto const point = [&](int row, int column) { return rings[row][column % count]; };
    auto const normal = [&](int row, int column)
    {
        column = isRound ? (column + columns) % columns : std::clamp(column, 0, columns - 1);
        row = std::clamp(row, 0, rows - 1);
        return NormalOf({point(row, column), point(row, column + 1), point(row + 1, column + 1), point(row + 1, column)});
    };

    Shape shape;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
        {
            Face face;
            std::vector<Corner> hull;
            for (auto const& [r, c] : {std::pair(0, 0), {0, 1}, {1, 1}, {1, 0}})
            {
                auto const around = [&](int sideways, int upwards)
                {
                    return glm::normalize(normal(row, column) + normal(row, column + sideways) + normal(row + upwards, column) + normal(row + upwards, column + sideways));
                };
                int const right = c * 2 - 1, up = r * 2 - 1;
                auto const place = point(row + r, column + c);
                if (face.corners.empty() || glm::distance(place, face.corners.back().position) > 1e-4f)
                {
                    face.corners.push_back({place, around(isSmoothAround ? right : 0, isSmoothAlong ? up : 0)});
                    hull.push_back({place, around(right, up)});
                }
            }
            if (glm::distance(face.corners.front().position, face.corners.back().position) < 1e-4f)
            {
                face.corners.pop_back();
                hull.pop_back();
            }
            if (face.corners.size() < 3)
                continue;
            shape.faces.push_back(std::move(face));
            shape.hull.push_back(std::move(hull));
        }
    return shape;
}

static Shape MakeLathe(Members const& members, bool isFar)
{
    auto profile = members.List("profile");
    int const wanted = int(members.Number("sides", 12)), sides = isFar && wanted > 6 ? wanted / 2 + 1 : wanted;
    auto const axis = members.Word("along", "Y");
    auto const arc = members.Pair("arc");
    bool const isWhole = arc.x == arc.y;
    if (isWhole && !members.Has("open"))
    {
        profile.insert(profile.begin(), {0, profile.front()[1]});
        profile.push_back({0, profile.back()[1]});
    }
    members.Word("open");
    if (!isWhole)
        profile.push_back(profile.front());

    std::vector<Points> rings;
    int const count = isWhole ? sides : sides + 1;
    for (auto const& point : profile)
    {
        auto& ring = rings.emplace_back();
        for (int i = 0; i < count; ++i)
        {
            auto const angle = isWhole ? glm::radians(360.f * (i + 0.5f) / sides) : glm::radians(glm::mix(arc.x, arc.y, float(i) / sides));
            ring.push_back(Along(axis, glm::vec2(std::sin(angle), std::cos(angle)) * point[0], point[1]));
        }
        if (axis == "Z")
            std::ranges::reverse(ring);
    }
    auto shape = Skin(rings, isWhole, wanted > 6, members.Has("smooth") && members.Word("smooth") == "true");
    if (isWhole)
        return shape;

    for (int const end : {0, count - 1})
    {
        Points cap;
        for (size_t i = 0; i + 1 < rings.size(); ++i)
            cap.push_back(rings[i][end]);
        if (end > 0)
            std::ranges::reverse(cap);
        shape.faces.push_back(FlatFace(cap, EdgeShade));
        shape.hull.push_back(shape.faces.back().corners);
    }
    return shape;
}

static Shape MakePipe(Members const& members, bool isFar)
{
    Points knots;
    for (auto const& point : members.List("path"))
        knots.emplace_back(point.at(0), point.at(1), point.at(2));
    int sides = int(members.Number("sides", 6)), steps = int(members.Number("steps", knots.size() > 2 ? 3 : 1));
    bool const isSmooth = sides > 4;
    if (isFar)
        sides = 4, steps = (steps + 1) / 2;
    std::vector<float> radii = ReadNumbers(members.Word("radius", "0.2"));

    Points path;
    int const last = int(knots.size()) - 1;
    for (int i = 0; i < last; ++i)
        for (int step = 0; step < steps + (i == last - 1); ++step)
        {
            auto const t = float(step) / steps;
            auto const a = knots[std::max(0, i - 1)], b = knots[i], c = knots[i + 1], d = knots[std::min(last, i + 2)];
            path.push_back(0.5f * (2.f * b + (c - a) * t + (2.f * a - 5.f * b + 4.f * c - d) * t * t + (3.f * b - a - 3.f * c + d) * t * t * t));
        }

    std::vector<Points> rings;
    glm::vec3 side{0.31f, 0.17f, 0.93f};
    for (size_t i = 0; i < path.size(); ++i)
    {
        auto const ahead = glm::normalize(path[std::min(i + 1, path.size() - 1)] - path[i ? i - 1 : 0]);
        side = glm::normalize(side - ahead * glm::dot(side, ahead));
        auto const up = glm::cross(ahead, side);
        auto const place = float(i) / (path.size() - 1) * (radii.size() - 1);
        auto const lower = std::min(size_t(place), radii.size() - 1);
        auto const radius = glm::mix(radii[lower], radii[std::min(lower + 1, radii.size() - 1)], place - lower);
        if (i == 0)
            rings.emplace_back(sides, path[0]);
        auto& ring = rings.emplace_back();
        for (int j = 0; j < sides; ++j)
        {
            auto const angle = glm::radians(360.f * j / sides);
            ring.push_back(path[i] + (side * std::cos(angle) + up * std::sin(angle)) * radius);
        }
    }
    rings.emplace_back(sides, path.back());
    return Skin(rings, true, isSmooth, false);
}

std::optional<Shape> MakeShape(std::string_view name, Members const& members, bool isFar)
{
    static std::map<std::string_view, Shape (*)(Members const&, bool)> const Makers{
        {"Box", MakeBox}, {"Prism", MakePrism}, {"Lathe", MakeLathe}, {"Pipe", MakePipe}};
    auto const maker = Makers.find(name);
    return maker == Makers.end() ? std::nullopt : std::optional(maker->second(members, isFar));
}

void Shape::Bounds(glm::vec3& low, glm::vec3& high) const
{
    low = glm::vec3(1e9f);
    high = -low;
    for (auto const& polygon : hull)
        for (auto const& corner : polygon)
        {
            low = glm::min(low, corner.position);
            high = glm::max(high, corner.position);
        }
}

std::vector<int> Triangulate(std::vector<Corner> const& polygon)
{
    std::vector<int> rest(polygon.size()), triangles;
    std::iota(rest.begin(), rest.end(), 0);
    Points points;
    for (auto const& corner : polygon)
        points.push_back(corner.position);
    auto const normal = NormalOf(points);
    auto const turn = [&](int a, int b, int c) { return glm::dot(normal, glm::cross(points[b] - points[a], points[c] - points[b])); };

    for (size_t i = 0, misses = 0; rest.size() > 3 && misses <= rest.size(); i = (i + 1) % rest.size())
    {
        int const a = rest[i], b = rest[(i + 1) % rest.size()], c = rest[(i + 2) % rest.size()];
        bool const isEar = turn(a, b, c) > 0 && std::ranges::none_of(rest, [&](int p)
        {
            return p != a && p != b && p != c && turn(a, b, p) >= 0 && turn(b, c, p) >= 0 && turn(c, a, p) >= 0;
        });
        if (!isEar)
        {
            ++misses;
            continue;
        }
        triangles.insert(triangles.end(), {a, b, c});
        rest.erase(rest.begin() + (i + 1) % rest.size());
        misses = 0;
        if (i >= rest.size())
            i = 0;
    }
    for (size_t i = 1; i + 1 < rest.size(); ++i)
        triangles.insert(triangles.end(), {rest[0], rest[int(i)], rest[int(i) + 1]});
    return triangles;
}

}
