// One attack, as its hits on whoever comes into their way know it.
#pragma once

#include "battle/Fighters.h"
#include "master/skill/SkillEnums.h"

namespace ziz::Battle {

struct AttackInfo
{
    IAttackApplicable* Attacker = nullptr;  ///< null for an enemy
    IDamageApplicable* AttackOwner = nullptr;
    DamageCalcParams* damageCalcParams = nullptr;  ///< of the attacker

    bool IsMelee = false;
    bool IsSkillAttack = false;
    bool IsEnableKnockDown = false;
    int SkillID = 0;
    Skill::Data::AttackAttributeType AttackAttributeType{};

    glm::vec3 Direction{0};
    glm::vec3 AttackPoint{0};

    std::string HitEffect;
    float hitEffectDuration = 0;
    float MeleeCorrection = 0;  ///< power of a changed motion's hits, in ten thousandths
    float RangedCorrection = 0;

    static constexpr float AttackPower = 10000;
};

/// Where a target is seen from a body: 0 ahead, 90 right, 180 behind, 270 left. Heights don't count.
float CalcAngle(glm::vec3 position, glm::vec3 forward, glm::vec3 target);

/// Whether an attack from there meets a shield that covers that many degrees to both sides of the target's front.
bool IsFrontal(glm::vec3 attackPosition, IDamageApplicable const& target, float shieldAngle);

}
