#include "platform/world/Laser.h"

#include "platform/world/Collider.h"

namespace platform {

void Laser::Stretch(SceneObject& line, glm::vec3 from, glm::vec3 to, float width)
{
    line.transform.SetPosition(from);
    if (from != to)      // else it begins within what it meets
        line.transform.SetRotation(glm::quatLookAtLH(glm::normalize(to - from), glm::vec3(0, 1, 0)));
    line.transform.localScale = {width, width, glm::distance(from, to)};
}

void Laser::OnLateUpdate()
{
    auto const* hand = Object().Parent();
    if (!hand)
        return;
    auto const way = hand->transform.Forward(), place = hand->transform.Position(), from = place + way * start;
    auto const met = CastRay(from, way, range);
    Stretch(Object(), from, met ? met->point : place + way * range, width);
}

}
