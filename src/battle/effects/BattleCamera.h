// What the battle asks of its cameras. As it is, nobody looks.
#pragma once

#include "battle/Fighters.h"

namespace platform {
class Camera;
}

namespace ziz::Battle {

class PlayerUnit;

struct CameraShake
{
    float duration = 0;
    float magnitude = 0;
    bool isRewrite = false;  ///< takes the place of a shake that still runs

    FIELDS(CameraShake, duration, magnitude, isRewrite)
};

/// What heavy blows and steps do, wherever they come from.
inline constexpr CameraShake HeavyShake{.duration = 0.75f, .magnitude = 2};
/// What a motion wants: "0.3 5" are seconds and strength, a third word lets it take the place of another. That of a heavy blow, if it doesn't say.
CameraShake ShakeOf(std::string const& words);

/// A pilot's skill brings the camera near, and back after a while.
struct SkillZoom
{
    Target nearer, farther;      ///< looks at the first on the way there, at the other on the way back
    float distance = 1;          ///< as a share of the usual one
    float seconds = 0;           ///< each way takes
    float hold = 0;
};

class BattleCamera
{
public:
    virtual ~BattleCamera() = default;

    virtual void StartShake(CameraShake const&) {}
    /// Something else to keep in view besides the led unit.
    virtual void SetSubTarget(Target) {}
    /// One frame of the look at the gate, before a defence battle.
    virtual void DefenseBattleStartUpdate() {}
    virtual void SetEmergencyAvoidanceCamera(glm::vec3 /*centre*/, float /*radius*/) {}
    virtual void RevertToCameraBeforeAvoidance() {}

    /// Pilots' skills move the camera; `way` is as the unit sees it, and what moves add up until they are taken back.
    /// While one still runs, only an interrupting one has its way.
    virtual void StartSkillCamerawork(PlayerUnit&, float /*seconds*/, glm::vec3 /*way*/, bool /*isInterrupting*/) {}
    virtual void ResetSkillCamerawork(PlayerUnit&, float /*seconds*/, bool /*isInterrupting*/) {}
    virtual void ZoomToSkill(PlayerUnit&, SkillZoom const&) {}

    /// From above, or from behind the led unit.
    virtual void SetThirdPerson(bool) {}
    virtual bool IsThirdPerson() const { return false; }
    /// Through which the player looks now.
    virtual Camera* View() const { return nullptr; }
};

}
