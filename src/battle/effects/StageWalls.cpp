#include "battle/effects/StageWalls.h"

#include "platform/content/ContentFile.h"
#include "platform/world/model/Pose.h"
#include "platform/world/model/Shape.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/gtx/intersect.hpp>

namespace ziz::Battle {

namespace {

constexpr float Farthest = 420;          // from the middle of the field; no camera gets there
constexpr float Gap = 4;                 // between the camera and what stands in its way

/// The corners of a model's outer faces, three for each triangle.
Points CornersOf(Model const& model)
{
    Points corners;
    auto const nodes = PlaceNodes(model, {});
    auto const mirror = glm::scale(glm::mat4(1), glm::vec3(-1, 1, 1));
    for (auto const& part : model.parts)
    {
        auto const& shape = *part.shape;
        auto const surface = shape.Make(true);
        auto const place = PlaceAt(shape.at, shape.turn, shape.scale);
        auto const add = [&](bool isMirrored) {
            auto const all = nodes[size_t(part.node)] * (isMirrored ? mirror * place : place);
            for (auto const& polygon : surface.hull)
                for (int index : Triangulate(polygon))
                    corners.emplace_back(all * glm::vec4(polygon[size_t(index)].position, 1));
        };
        add(part.isMirrored);
        if (shape.mirror)
            add(!part.isMirrored);
    }
    return corners;
}

}

StageWalls::StageWalls(StageData const& stage)
{
    std::map<std::string, Points> known;
    for (auto const& prop : stage.props)
    {
        if (std::hypot(prop.place[3].x, prop.place[3].z) > Farthest)
            continue;
        auto const [found, isNew] = known.try_emplace(prop.model);
        if (isNew)
            found->second = CornersOf(*Model::Load(ContentPath(fmt::format("world/models/{}.tree", prop.model))));

        auto& thing = things.emplace_back();
        thing.prop = size_t(&prop - stage.props.data());
        auto const& corners = found->second;
        for (size_t i = 0; i + 2 < corners.size(); i += 3)
        {
            auto& triangle = thing.triangles.emplace_back();
            for (size_t corner = 0; corner < 3; ++corner)
                triangle[corner] = prop.place * glm::vec4(corners[i + corner], 1);
        }
        for (auto const& triangle : thing.triangles)
            thing.middle += triangle[0] / float(thing.triangles.size());
        for (auto const& triangle : thing.triangles)
            for (auto const& corner : triangle)
                thing.reach = std::max(thing.reach, glm::distance(corner, thing.middle));
    }
}

float StageWalls::WayTo(Thing const& thing, glm::vec3 from, glm::vec3 way, float length)
{
    auto const nearest = from + way * std::clamp(glm::dot(thing.middle - from, way), 0.0f, length);
    if (glm::distance(nearest, thing.middle) > thing.reach)
        return length;
    for (auto const& [a, b, c] : thing.triangles)
    {
        glm::vec2 inside;
        float distance = 0;
        if (glm::intersectRayTriangle(from, way, a, b, c, inside, distance) && distance > 0)
            length = std::min(length, distance);
    }
    return length;
}

float StageWalls::FreeWay(glm::vec3 from, glm::vec3 way, float length) const
{
    for (auto const& thing : things)
        length = WayTo(thing, from, way, length);
    return length;
}

std::vector<size_t> StageWalls::Between(glm::vec3 from, glm::vec3 to) const
{
    float const length = glm::distance(from, to);
    std::vector<size_t> found;
    for (auto const& thing : things)
        if (length > 0 && WayTo(thing, from, (to - from) / length, length) < length)
            found.push_back(thing.prop);
    return found;
}

float StageWalls::FreeShare(glm::vec3 looked, glm::vec3 camera) const
{
    float const length = glm::distance(looked, camera);
    if (things.empty() || length < Gap)
        return 1;
    // The picture's edges need room, too.
    auto const side = glm::normalize(glm::cross(glm::vec3(0, 1, 0), camera - looked));
    constexpr glm::vec2 Corners[] = {{0, 0}, {4, 0}, {-4, 0}, {0, 4}, {0, -4}, {2, 2}, {-2, 2}, {2, -2}, {-2, -2}};
    float share = 1;
    for (auto const& corner : Corners)
    {
        auto const end = camera + side * corner.x + glm::vec3(0, corner.y, 0);
        float const whole = glm::distance(looked, end) + Gap;
        share = std::min(share, (FreeWay(looked, glm::normalize(end - looked), whole) - Gap) / (whole - Gap));
    }
    return std::max(share, 0.0f);
}

}
