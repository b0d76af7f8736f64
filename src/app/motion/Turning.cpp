#include "app/motion/Turning.h"

#include "platform/Clock.h"

#include <glm/gtc/quaternion.hpp>

namespace ziz {

CONTENT_COMPONENT(Turning)

void Turning::OnUpdate()
{
    auto const turn = float(std::fmod(GetClock().unscaledTime / seconds, 1.0));
    Object().transform.localRotation = glm::angleAxis(-2 * std::numbers::pi_v<float> * turn, glm::vec3(0, 0, 1));
}

}
