#include "battle/effects/CameraShaker.h"

#include <sstream>

namespace ziz::Battle {

CameraShake ShakeOf(std::string const& words)
{
    CameraShake shake = HeavyShake;
    std::string rewrites;
    if (!words.empty())
        std::istringstream(words) >> shake.duration >> shake.magnitude >> rewrites;
    shake.isRewrite = !rewrites.empty();
    return shake;
}

void CameraShaker::Start(CameraShake const& wanted)
{
    if (shake.duration > 0 && !wanted.isRewrite)
        return;
    shake = wanted;
    elapsed = 0;
}

glm::vec3 CameraShaker::Step(float seconds)
{
    if (shake.duration <= 0)
        return glm::vec3(0);
    float const strength = shake.magnitude * (shake.duration - elapsed);
    elapsed += seconds;
    if (elapsed >= shake.duration)
        shake = {};
    // Not by the battle's dice: who looks on changes nothing.
    float const time = elapsed * 60;
    return glm::vec3(std::sin(time * 1.9f), std::sin(time * 2.3f + 1), std::sin(time * 1.3f + 2)) * strength;
}

}
