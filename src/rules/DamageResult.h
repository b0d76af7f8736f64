// What one hit does.
#pragma once

#include "platform/Enum.h"

#include <glm/vec3.hpp>

namespace ziz::Battle {

/// The element of a hit, or of a state that hurts over time.
ENUM(AttributeEffect, Normal, Burn, ElectroMagnetic, Corrosion, Slash)

/// How the colour of the attacker stands to that of the target.
ENUM(Effectiveness, SUPERIORITY, INFERIORITY, EQUIVALENT)

/// What an enemy hits with.
ENUM(DamageType, NORMAL, BULLET, LASER)

struct DamageResult
{
    bool IsHit = false;
    bool IsDead = false;  ///< whoever is hit fills it in
    bool IsMelee = false;
    bool IsCritical = false;
    bool IsSkill = false;
    bool FromZur = false;
    float KnockDownForce = 0;  ///< the hitting object fills in this and the direction
    glm::vec3 Direction{0};
    int ActualDamageValue = 0;  ///< what the hit points lose
    bool IsShieldReduced = false;
    AttributeEffect AttributeDamage{};
    Battle::Effectiveness Effectiveness = Battle::Effectiveness::EQUIVALENT;
    int ActualBarrierDamageValue = 0;  ///< what barriers took
    int damageType = 0;  ///< a DamageType on units; on enemies, which effect to show
    bool IsDot = false;
    bool IsPenetrationBarrier = false;
    bool IsMotionChangeAttack = false;
};

}
