// The player's fingers on the field: taps that send the led unit somewhere, and two sticks for the camera behind it.
#pragma once

#include "platform/Input.h"

#include <glm/vec3.hpp>

namespace ziz::Battle {

class BattleInput
{
public:
    /// Set by whoever has the cameras and the HUD. Points are pixels of the window.
    std::function<std::optional<glm::vec3>(glm::vec2 point)> groundBelow = [](glm::vec2) { return std::nullopt; };
    std::function<bool(glm::vec2 point)> isOverHud = [](glm::vec2) { return false; };
    std::function<float()> cameraHeading = [] { return 0.0f; };  ///< degrees, clockwise from forward

    bool isTutorialInput = false;  ///< the tutorial holds back taps
    bool isStickMode = false;
    float deadZone = 0;  ///< of the move stick

    void Update(std::span<InputEvent const> events, float windowWidth);

    /// The ground below the first finger, if it touched the field in this frame.
    std::optional<glm::vec3> TappedPlace(bool isHudIgnored = false) const;
    // A finger that shows a place for as long as it is down: the first that touches the field after StartAim. It may go on over the HUD.
    void StartAim() { aim.finger = -1; }
    bool IsAiming() const { return aim.finger >= 0; }
    /// The last ground that was below it.
    std::optional<glm::vec3> AimedPlace() const { return IsAiming() ? aim.ground : std::nullopt; }
    /// Where it is, or was lifted.
    glm::vec2 AimPoint() const { return aim.point; }

    /// Where the move stick leads in the world; zero inside the dead zone, none while nobody holds it.
    std::optional<glm::vec3> MoveDirection() const;
    /// How far the look stick is from where it was touched.
    std::optional<glm::vec2> LookOffset() const;

    struct Stick
    {
        int finger = -1;
        glm::vec2 start{0};
        glm::vec2 position{0};
    };
    /// None while nobody holds it.
    Stick const* MoveStick() const { return isStickMode && moveStick.finger >= 0 ? &moveStick : nullptr; }

private:
    struct Aim
    {
        int finger = -1;
        glm::vec2 point{0};
        std::optional<glm::vec3> ground;
        bool isNew = false;          ///< touched in this frame, which counts though it may have left already
        bool isLifted = false;
    };

    void UpdateAim(InputEvent const& event, bool isDown, bool isUp);
    void UpdateSticks(InputEvent const& event, bool isDown, bool isUp, float windowWidth);

    Stick moveStick, lookStick;
    Aim aim;
    std::optional<glm::vec2> tap;    ///< where the first finger touched in this frame
};

}
