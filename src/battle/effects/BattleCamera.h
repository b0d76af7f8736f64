// What the battle asks of its cameras. As it is, nobody looks.
#pragma once

#include "battle/Fighters.h"

namespace ziz::Battle {

struct CameraShake
{
    float duration = 0;
    float magnitude = 0;
    bool isRewrite = false;  ///< takes the place of a shake that still runs

    FIELDS(CameraShake, duration, magnitude, isRewrite)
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
};

}
