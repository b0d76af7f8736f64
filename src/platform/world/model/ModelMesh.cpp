#include "platform/world/model/ModelMesh.h"

#include "platform/world/model/Shape.h"

#include <glm/ext/matrix_transform.hpp>

namespace platform {

using glm::mat3;
using glm::mat4;
using glm::vec3;

namespace {

/// In patches about as large as a fist of a machine.
uint8_t LateForStains(MeshCorner const& corner)
{
    auto const at = corner.position * 0.9f + float(corner.node[0]);
    float const late = std::sin(at.x + 2 * std::sin(at.y * 0.8f)) * std::sin(at.z * 1.3f + 2 * std::sin(at.x * 0.7f));
    return uint8_t(127.5f * (1 + late));
}

/// Before faces share their corners.
struct Soup
{
    std::vector<MeshCorner> corners;
    std::vector<uint32_t> indices;
};

/// What keeps the sky's light from its neighbours.
struct Occluder
{
    mat4 toBox;
    mat3 fromBox;
    vec3 low, high;
    float reach;
};

/// A part without dents: what lies inside it is never seen.
struct Filling
{
    Filling(Surface const& surface, mat4 const& local, int node) : node(node)
    {
        bool const isMirrored = glm::determinant(mat3(local)) < 0;
        std::vector<vec3> corners;
        for (auto const& polygon : surface.hull)
        {
            std::vector<vec3> points;
            for (auto const& corner : polygon)
                points.push_back(local * glm::vec4(corner.position, 1));
            auto const out = NormalOf(points) * (isMirrored ? -1.f : 1.f);
            sides.emplace_back(out, glm::dot(out, points[0]));
            corners.insert(corners.end(), points.begin(), points.end());
        }
        if (!std::ranges::all_of(corners, [&](vec3 corner) { return Depth(corner) > -0.01f; }))
            sides.clear();
    }

    /// How far below its surface a point lies.
    float Depth(vec3 point) const
    {
        float depth = sides.empty() ? -1 : HUGE_VALF;
        for (auto const& side : sides)
            depth = std::min(depth, side.w - glm::dot(vec3(side), point));
        return depth;
    }

    int node;
    std::vector<glm::vec4> sides;
};

class MeshBuilder
{
public:
    MeshBuilder(Model const& model, bool isFar) : model(model), isFar(isFar)
    {
        for (auto const& node : model.nodes)
            places.push_back((node.parent < 0 ? mat4(1) : places[size_t(node.parent)]) * PlaceAt(node.position, node.degrees));
        for (auto const& part : model.parts)
            AddPart(part);
        Shade();
        mesh.body = Weld(Visible(body, ends));
        hull = Visible(hull, hullEnds);
        mesh.hull = Weld(hull);
        if (isFar)
            mesh.shade = Weld(Coarse(hull, std::max(mesh.height, mesh.reach) * FarGrain));
    }

    ModelMesh mesh;

private:
    static constexpr float FarGrain = 0.12f;     ///< of a model's size

    Color ColorOf(std::string const& name) const
    {
        if (auto const found = model.paint.find(name); found != model.paint.end())
            return found->second;
        return ParseColor(name).value_or(Color(1, 0, 1, 1));
    }

    void AddPart(ModelPart const& part)
    {
        auto const& shape = *part.shape;
        auto const surface = shape.Make(isFar);
        auto const local = PlaceAt(shape.at, shape.turn, shape.scale), mirror = glm::scale(mat4(1), vec3(-1, 1, 1));
        AddSurface(surface, part, part.isMirrored ? mirror * local : local);
        if (shape.mirror)
            AddSurface(surface, part, part.isMirrored ? local : mirror * local);
    }

    void AddSurface(Surface const& surface, ModelPart const& part, mat4 const& local)
    {
        auto const place = places[size_t(part.node)] * local;
        auto const turning = glm::transpose(glm::inverse(mat3(local)));
        auto const color = vec3(ColorOf(part.shape->color));
        bool const glows = part.shape->color == "glow";
        auto const tone = 1 + 0.05f * std::sin(float(occluders.size()) * 2.4f);
        for (auto face : surface.faces)
        {
            if (isFar && (mat3(places[size_t(part.node)]) * glm::normalize(turning * face.corners[0].normal)).y < -0.9f)
                LightLikeWalls(face);
            auto const tint = glows ? color : color * (face.shade * tone) + std::max(0.f, face.shade - 1) * 0.12f;
            AddPolygon(body, face.corners, local, turning, {tint, glows}, part.node);
        }
        for (auto const& polygon : surface.hull)
            AddPolygon(hull, polygon, local, turning, {glows ? color : color * tone, glows}, part.node);
        AddOccluder(surface, place);
        fillings.emplace_back(surface, local, part.node);
    }

    /// From afar, what looks down is thinner than a pixel: as dark as it is, it would show as a row of dots.
    static void LightLikeWalls(Face& face)
    {
        vec3 middle{0};
        for (auto const& corner : face.corners)
            middle += corner.position / float(face.corners.size());
        for (auto& corner : face.corners)
            corner.normal = glm::normalize(corner.position - middle);
    }

    static void AddPolygon(Soup& soup, std::vector<Corner> const& polygon, mat4 const& local, mat3 const& turning, Color const& color, int node)
    {
        auto const first = uint32_t(soup.corners.size());
        auto const bytes = glm::clamp(color, 0.f, 1.f) * 255.f;
        for (auto const& corner : polygon)
        {
            auto const normal = glm::normalize(turning * corner.normal) * 127.f;
            soup.corners.push_back({local * glm::vec4(corner.position, 1), {int8_t(normal.x), int8_t(normal.y), int8_t(normal.z), 127},
                                    {uint8_t(bytes.r), uint8_t(bytes.g), uint8_t(bytes.b), uint8_t(bytes.a)}, {uint8_t(node)}});
        }
        auto triangles = Triangulate(polygon);
        if (glm::determinant(mat3(local)) < 0)
            std::ranges::reverse(triangles);
        for (int index : triangles)
            soup.indices.push_back(first + uint32_t(index));
    }

    void AddOccluder(Surface const& surface, mat4 const& place)
    {
        Occluder occluder{.toBox = glm::inverse(place), .fromBox = mat3(place)};
        surface.Bounds(occluder.low, occluder.high);
        auto const size = (occluder.high - occluder.low) * vec3(glm::length(place[0]), glm::length(place[1]), glm::length(place[2]));
        occluder.reach = std::min(2.2f, glm::length(size) * 0.5f);
        occluders.push_back(occluder);
        ends.push_back(body.corners.size());
        hullEnds.push_back(hull.corners.size());
    }

    /// Without the triangles that lie inside another part of their node.
    Soup Visible(Soup const& soup, std::vector<size_t> const& ownEnds) const
    {
        constexpr float Deep = 0.02f;
        Soup visible{.corners = soup.corners};
        for (size_t i = 0; i < soup.indices.size(); i += 3)
        {
            std::span const triangle(&soup.indices[i], 3);
            auto const own = size_t(std::ranges::upper_bound(ownEnds, size_t(triangle[0])) - ownEnds.begin());
            bool isHidden = false;
            for (size_t j = 0; j < fillings.size() && !isHidden; ++j)
                isHidden = j != own && fillings[j].node == fillings[own].node
                        && std::ranges::all_of(triangle, [&](uint32_t corner) { return fillings[j].Depth(soup.corners[corner].position) > Deep; });
            if (!isHidden)
                visible.indices.insert(visible.indices.end(), triangle.begin(), triangle.end());
        }
        return visible;
    }

    /// Corners of a node that lie close together become one.
    static Soup Coarse(Soup const& soup, float grain)
    {
        std::map<std::tuple<int, int, int, int>, uint32_t> firsts;
        auto const firstNear = [&](uint32_t index) {
            auto const& corner = soup.corners[index];
            auto const cell = glm::ivec3(glm::round(corner.position / grain));
            return firsts.try_emplace({corner.node[0], cell.x, cell.y, cell.z}, index).first->second;
        };
        Soup coarse{.corners = soup.corners};
        for (size_t i = 0; i < soup.indices.size(); i += 3)
        {
            std::array const triangle{firstNear(soup.indices[i]), firstNear(soup.indices[i + 1]), firstNear(soup.indices[i + 2])};
            if (triangle[0] != triangle[1] && triangle[1] != triangle[2] && triangle[2] != triangle[0])
                coarse.indices.insert(coarse.indices.end(), triangle.begin(), triangle.end());
        }
        return coarse;
    }

    /// Darkens what lies close below or between other shapes.
    void Shade()
    {
        size_t own = 0;
        for (size_t i = 0; i < body.corners.size(); ++i)
        {
            while (i >= ends[own])
                ++own;
            auto& corner = body.corners[i];
            auto const& place = places[corner.node[0]];
            vec3 const point = place * glm::vec4(corner.position, 1);
            auto const normal = mat3(place) * vec3(corner.normal[0], corner.normal[1], corner.normal[2]) / 127.f;
            mesh.height = std::max(mesh.height, point.y);
            mesh.reach = std::max(mesh.reach, std::hypot(point.x, point.z));

            float open = 1;
            for (size_t j = 0; j < occluders.size(); ++j)
                if (j != own)
                    open *= 1 - Covered(occluders[j], point + normal * 0.25f, normal);
            corner.normal[3] = int8_t(127 * std::max(0.f, open));
        }
    }

    static float Covered(Occluder const& occluder, vec3 point, vec3 normal)
    {
        vec3 const inBox = occluder.toBox * glm::vec4(point, 1);
        auto const gap = occluder.fromBox * (glm::clamp(inBox, occluder.low, occluder.high) - inBox);
        auto const distance = glm::length(gap);
        if (distance > occluder.reach)
            return 0;
        auto const facing = distance < 0.02f ? 1 : std::max(0.f, glm::dot(gap / distance, normal));
        return 0.6f * facing * (1 - distance / occluder.reach);
    }

    /// Faces share the corners that are alike.
    static Mesh Weld(Soup const& soup)
    {
        auto const key = [](MeshCorner const& corner) { return std::string_view(reinterpret_cast<char const*>(&corner), sizeof corner); };
        std::unordered_map<std::string_view, uint16_t> known;
        Mesh mesh;
        for (auto index : soup.indices)
        {
            auto const& corner = soup.corners[index];
            auto const [place, isNew] = known.try_emplace(key(corner), uint16_t(mesh.corners.size()));
            if (isNew)
                mesh.corners.emplace_back(corner).node[1] = LateForStains(corner);
            mesh.indices.push_back(place->second);
        }
        if (mesh.corners.size() > 65536)
            throw std::runtime_error("a model has too many corners");
        return mesh;
    }

    Model const& model;
    bool isFar;
    Soup body, hull;
    std::vector<mat4> places;
    std::vector<Occluder> occluders;
    std::vector<size_t> ends, hullEnds;  ///< where each occluder's own corners end
    std::vector<Filling> fillings;       ///< one for each occluder
};

}

ModelMesh MakeMesh(Model const& model, bool isFar)
{
    return MeshBuilder(model, isFar).mesh;
}

}
