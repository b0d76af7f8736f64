#include "battle/flow/BattleInput.h"

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

namespace ziz::Battle {

void BattleInput::Update(std::span<InputEvent const> events, float windowWidth)
{
    isTap = false;
    for (auto const& event : events)
    {
        bool const isDown = event.kind == InputKind::PointerDown;
        bool const isUp = event.kind == InputKind::PointerUp || event.kind == InputKind::PointerCancel;
        if (!isDown && !isUp && event.kind != InputKind::PointerMove)
            continue;

        if (event.pointer == 0)
        {
            if (isDown || first)
                first = event.position;
            isTap = isTap || isDown;
            if (isUp)
                first.reset();
        }

        for (auto* stick : {&moveStick, &lookStick})
        {
            bool const isItsHalf = (event.position.x < windowWidth / 2) == (stick == &moveStick);
            if (isDown && isItsHalf && stick->finger < 0 && !isOverHud(event.position))
                *stick = {event.pointer, event.position, event.position};
            else if (stick->finger == event.pointer)
                stick->position = event.position;
            if (isUp && stick->finger == event.pointer)
                stick->finger = -1;
        }
    }
}

std::optional<glm::vec3> BattleInput::TappedPlace(bool isHudIgnored) const
{
    if (isTutorialInput || !isTap || !first || (!isHudIgnored && isOverHud(*first)))
        return {};
    return groundBelow(*first);
}

std::optional<glm::vec3> BattleInput::AimedPlace() const
{
    return first ? std::optional(groundBelow(*first).value_or(glm::vec3(0))) : std::nullopt;
}

std::optional<glm::vec3> BattleInput::MoveDirection() const
{
    if (!MoveStick())
        return {};
    glm::vec2 const way = moveStick.position - moveStick.start;
    float const length = glm::length(way);
    if (length <= std::max(deadZone, 1e-5f))
        return glm::vec3(0);
    return glm::angleAxis(glm::radians(cameraHeading()), glm::vec3(0, 1, 0)) * glm::vec3(way.x / length, 0, way.y / length);
}

std::optional<glm::vec2> BattleInput::LookOffset() const
{
    return isStickMode && lookStick.finger >= 0 ? std::optional(lookStick.position - lookStick.start) : std::nullopt;
}

}
