#include "battle/units/Formation.h"

namespace ziz::Battle {

glm::vec3 FormationOffset(size_t units, int place, glm::vec2 size, glm::vec3 forward)
{
    glm::vec3 const back = forward * (-size.x / 2), right = glm::vec3(forward.z, 0, -forward.x) * (size.y / 2);
    if (units == 2)
        return right;
    if (units != 3 && units != 4)
        return glm::vec3(0);
    if (place == 1)
        return back - right;
    return place == 2 && units == 4 ? back + back : back + right;
}

}
