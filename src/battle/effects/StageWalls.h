// What stands around the field, as cameras meet it.
#pragma once

#include "platform/world/stage/StageData.h"

namespace ziz::Battle {

class StageWalls
{
public:
    StageWalls() = default;
    explicit StageWalls(StageData const& stage);

    /// How much of the way from what a camera looks at to the camera is free: 1 is all of it.
    float FreeShare(glm::vec3 looked, glm::vec3 camera) const;
    /// What stands between two points, by its place among the stage's props.
    std::vector<size_t> Between(glm::vec3 from, glm::vec3 to) const;

private:
    using Triangle = std::array<glm::vec3, 3>;

    struct Thing
    {
        size_t prop = 0;
        std::vector<Triangle> triangles;
        glm::vec3 middle{0};
        float reach = 0;
    };

    /// How far it is from there to the thing, if that is no more than `length` away.
    static float WayTo(Thing const& thing, glm::vec3 from, glm::vec3 way, float length);
    float FreeWay(glm::vec3 from, glm::vec3 way, float length) const;

    std::vector<Thing> things;
};

}
