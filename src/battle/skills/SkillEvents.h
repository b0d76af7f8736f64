// What the events of a skill's timeline carry. Lengths are in world units, times in seconds, angles in degrees; places are as the unit sees them.
#pragma once

#include "battle/HitStops.h"
#include "master/skill/SkillEnums.h"

namespace ziz::Battle {

/// SkillAttack: one of the skill's melee attacks strikes.
struct ZURSkillAttackParameter
{
    int attackNumber = 1;

    FIELDS(ZURSkillAttackParameter, attackNumber)
};

/// ShowEffect: an effect of content/world/effects.
struct ZURSkillShowEffectParam
{
    std::string effect;
    glm::vec3 offsetPosition{0};
    float scale = 1;
    bool isMoveFollow = false;
    bool isAimed = false;            ///< at the place that the skill is aimed at, not at the unit
    glm::vec3 offsetEuler{0};
    bool isCharaDirection = true;    ///< both offsets turn with the unit
    bool isDuplicatePlay = true;     ///< beside one of this name that still plays
    std::string terminateEffect;     ///< follows in its place
    float validTime = 0;             ///< after so long; 0: it plays to its end

    FIELDS(ZURSkillShowEffectParam, effect, offsetPosition, scale, isMoveFollow, isAimed, offsetEuler, isCharaDirection, isDuplicatePlay, terminateEffect, validTime)
};

ENUM(AttachOption,
    None,                ///< as the world lies
    FirstRotation,       ///< as its node does
    Direction)           ///< as the unit looked when it began

/// An effect that lasts, on a track: `from 0.4 effect Guard parentNodeName Hip, position 0 2 0`.
struct SkillEffectClip
{
    std::string parentNodeName;      ///< of the machine; empty: its own place
    glm::vec3 position{0}, rotation{0}, scale{1};
    AttachOption attachOption = AttachOption::FirstRotation;
    bool worldPosition = false;      ///< stays where it began

    FIELDS(SkillEffectClip, parentNodeName, position, rotation, scale, attachOption, worldPosition)
};

/// SetSkillCollision: everyone in a region is hit, in one wave or several.
struct ZURSkillSetSkillCollision
{
    AttackRegionType attackRegionType{};
    Skill::Data::AttackColliderInitPosType referencePoint{};
    float attackPower = 10000;
    glm::vec3 offsetPosition{0};
    float turn = 0;
    float radius = 1;                ///< of a circle or a fan
    glm::vec2 validAngle{0};         ///< of a fan, from one side to the other
    float range = 1, width = 1;      ///< of a rectangle
    int multiHitMaxCount = 1;        ///< below 0: as often as `validTime` allows
    float multiHitInterval = 0;
    float validTime = 0;             ///< 0: until its last hit
    bool isMoveFollow = false;
    bool isCharaDirection = true;    ///< then it turns with the unit, too
    int skillHitSeId = 0;
    std::string hitEffect;           ///< empty: the usual one
    Skill::Data::AttackAttributeType attackAttributeType = Skill::Data::AttackAttributeType::None;
    bool IsUpdateAttributeType = true;       ///< its hits show that type, whatever the skill reckons with
    float delayTime = 0;

    FIELDS(ZURSkillSetSkillCollision, attackRegionType, referencePoint, attackPower, offsetPosition, turn, radius, validAngle, range, width,
           multiHitMaxCount, multiHitInterval, validTime, isMoveFollow, isCharaDirection, skillHitSeId, hitEffect, attackAttributeType,
           IsUpdateAttributeType, delayTime)
};

/// StartSkillGunShoot: one of the skill's ranged attacks shoots. What it leaves where a missile arrives is optional.
struct ZURSkillAttackGunShootParam
{
    int setNumber = 1;
    float attackPower = 10000;
    float explosionAttackPower = 10000;
    ZURSkillSetSkillCollision setSkillCollisionParam{.attackPower = 0};
    ZURSkillShowEffectParam showEffectParam;

    FIELDS(ZURSkillAttackGunShootParam, setNumber, attackPower, explosionAttackPower, setSkillCollisionParam, showEffectParam)
};

/// PlayAfterimage: an echo of the unit stays behind and plays a state of its own.
struct ZURSkillAfterimageParam
{
    std::string state = "Afterimage";
    glm::vec3 offsetPosition{0};
    float turn = 0;
    bool isMoveFollow = false;
    float removeTime = 0.2f;         ///< after its state has ended
    std::string appearEffect, disappearEffect = "Afterimage_End";
    std::string weaponAttach_R, weaponAttach_L, rack_JT_Mount_R, rack_JT_Mount_L;    ///< what it holds there instead of the unit's weapons

    FIELDS(ZURSkillAfterimageParam, state, offsetPosition, turn, isMoveFollow, removeTime, appearEffect, disappearEffect, weaponAttach_R, weaponAttach_L,
           rack_JT_Mount_R, rack_JT_Mount_L)
};

/// MovePosition, and StartSkillBodyMove with the row of the skill's own move.
struct ZURSkillMovePositionParam
{
    glm::vec3 distance{0};
    float duration = 0;

    FIELDS(ZURSkillMovePositionParam, distance, duration)
};

ENUM(SkillMoveTarget, Near, Far, LowestHP, HighestHP, TypeAlienT, TypeAlienG, TypeAlienD, TypeAlienL, TypeAlienS, TypeAlienF, TypeAlienH, TypeAlienW)

/// MoveTarget: towards one of the enemies that the skill means. Without a duration the unit only turns to him.
struct ZURSkillMoveTargetParam
{
    SkillMoveTarget target{};
    float distance = 0;              ///< that it keeps
    float duration = 0;
    float interval = 0;              ///< after which it looks at the enemy anew; 0: never

    FIELDS(ZURSkillMoveTargetParam, target, distance, duration, interval)
};

/// ReturnPosition, SetSkillBodyMoveSpeed
struct SkillDuration
{
    float duration = 0;

    FIELDS(SkillDuration, duration)
};

/// SetDirection, SetDirectionWorld
struct SkillDirection
{
    float degree = 0;

    FIELDS(SkillDirection, degree)
};

/// StartSkillColliderRotate, EndSkillColliderRotate
struct ZURSkillAttackColliderRotateParam
{
    int rotateNumber = 1;

    FIELDS(ZURSkillAttackColliderRotateParam, rotateNumber)
};

/// SetBuffDebuff: what the skill does to its own side, or to those whom it means.
struct ZURSkillApplyBuffDebuff
{
    bool isBuff = true;

    FIELDS(ZURSkillApplyBuffDebuff, isBuff)
};

/// PlayCamerawork, ResetCamerawork
struct ZURSkillCameraworkParam
{
    glm::vec3 cameraworkOffset{0};
    float cameraworkMoveTime = 0.3f, cameraworkResetTime = 0.3f;
    bool isAllowInterruption = false;

    FIELDS(ZURSkillCameraworkParam, cameraworkOffset, cameraworkMoveTime, cameraworkResetTime, isAllowInterruption)
};

}
