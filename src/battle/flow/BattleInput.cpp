#include "battle/flow/BattleInput.h"

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

namespace ziz::Battle {

void BattleInput::Update(std::span<InputEvent const> events, float windowWidth)
{
    tap.reset();
    if (std::exchange(aim.isLifted, false))
        aim.finger = -1;
    aim.isNew = false;
    for (auto const& event : events)
    {
        bool const isDown = event.kind == InputKind::PointerDown;
        bool const isUp = event.kind == InputKind::PointerUp || event.kind == InputKind::PointerCancel;
        if (!isDown && !isUp && event.kind != InputKind::PointerMove)
            continue;
        if (isDown && event.pointer == 0)
            tap = event.position;
        UpdateAim(event, isDown, isUp);
        UpdateSticks(event, isDown, isUp, windowWidth);
    }
    if (auto const ground = IsAiming() ? groundBelow(aim.point) : std::nullopt)
        aim.ground = ground;
}

void BattleInput::UpdateAim(InputEvent const& event, bool isDown, bool isUp)
{
    int const onHud = -2 - event.pointer;  // from there, it may still come to the field
    if (isDown && !IsAiming())
        aim.finger = onHud;
    if (aim.finger == onHud)
        aim = isOverHud(event.position) ? Aim{.finger = isUp ? -1 : onHud} : Aim{.finger = event.pointer, .isNew = true};
    if (aim.finger != event.pointer || aim.isLifted)
        return;
    aim.point = event.position;
    if (isUp && aim.isNew)
        aim.isLifted = true;
    else if (isUp)
        aim.finger = -1;
}

void BattleInput::UpdateSticks(InputEvent const& event, bool isDown, bool isUp, float windowWidth)
{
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

std::optional<glm::vec3> BattleInput::TappedPlace(bool isHudIgnored) const
{
    if (isTutorialInput || !tap || (!isHudIgnored && isOverHud(*tap)))
        return {};
    return groundBelow(*tap);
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
