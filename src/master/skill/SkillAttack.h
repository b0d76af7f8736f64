// The attacks of skills: hit regions, bullets, moves and sounds. Lengths are in world units, times in seconds, angles in degrees.
#pragma once

#include "master/Table.h"
#include "master/skill/SkillEnums.h"

namespace ziz::Master {

/// One attack of a set. The melee attacks of a set come first and are numbered from 1 without gaps.
struct SkillAttackSetRecord
{
    int id = 0;
    int skillId = 0;  ///< the set
    int number = 0;
    bool isMelee = false;
    bool isMeleeLook = false;  ///< damage is worked out as in close combat
    Battle::Skill::Data::AttackAttributeType attributeType{};
    int attackDataId = 0;  ///< a row of SkillAttackMeleeMaster or SkillAttackRangeMaster

    FIELDS(SkillAttackSetRecord, id, skillId, number, isMelee, isMeleeLook, attributeType, attackDataId)
};

class SkillAttackSetMaster : public Table<SkillAttackSetMaster, int, SkillAttackSetRecord>
{
public:
    static constexpr std::string_view FileName = "SkillAttackSetData";

    static Rows GetBySkillId(int skillId) { return Where(&Record::skillId, skillId); }
};

struct SkillAttackMeleeRecord
{
    int id = 0;
    Battle::Skill::Data::AttackColliderInitPosType colliderInitPosType{};
    Battle::AttackRegionType regionType{};
    float regionRange = 0;
    float regionWidth = 0;
    float attackPower = 0;  ///< 10000 is the plain damage of the skill
    float attackDuration = 0;
    int attackSeId = 0;
    int hitSeId = 0;
    std::string hitEffectPath;
    float hitEffectDuration = 0;
    int multiHitMaxCount = 0;  ///< below 0: hits as long as the region is there
    float multiHitInterval = 0;
    glm::vec3 offsetPosition{};
    glm::vec3 offsetEuler{};
    float rotateValuePerSecond = 0;
    glm::vec3 rotateTargetEuler{};

    FIELDS(SkillAttackMeleeRecord, id, colliderInitPosType, regionType, regionRange, regionWidth, attackPower,
           attackDuration, attackSeId, hitSeId, hitEffectPath, hitEffectDuration, multiHitMaxCount, multiHitInterval,
           offsetPosition, offsetEuler, rotateValuePerSecond, rotateTargetEuler)
};

class SkillAttackMeleeMaster : public Table<SkillAttackMeleeMaster, int, SkillAttackMeleeRecord>
{
public:
    static constexpr std::string_view FileName = "SkillAttackMeleeData";
};

struct SkillAttackRangeRecord
{
    int id = 0;
    int bulletDataId = 0;
    Battle::Skill::Data::BulletControllerType bulletControllerType{};
    Battle::Skill::Data::ShootBulletPosType bulletPosType{};
    Battle::BulletType bulletType{};
    int bulletStock = 0;
    float bulletDuration = 0;
    float bulletSpeed = 0;
    float shootInterval = 0;
    int shootWeaponIndex = 0;  ///< which weapon of the skill; the unit itself if there is none
    glm::vec3 offsetPosition{};
    glm::vec3 offsetEuler{};
    bool shootPosRandom = false;
    glm::vec3 shootPosRandomRange{};
    bool goalPosRandom = false;
    glm::vec3 goalPosRandomRange{};
    int pierceCount = 0;
    Battle::HomingType homingType{};
    float homingEnableTime = 0;
    float homingArriveDistance = 0;
    float bulletRotateSpeed = 0;  ///< 0: does not steer, whatever `homingType` says
    int lockOnMaxCount = 0;
    float homingAngle = 0;

    FIELDS(SkillAttackRangeRecord, id, bulletDataId, bulletControllerType, bulletPosType, bulletType, bulletStock,
           bulletDuration, bulletSpeed, shootInterval, shootWeaponIndex, offsetPosition, offsetEuler, shootPosRandom,
           shootPosRandomRange, goalPosRandom, goalPosRandomRange, pierceCount, homingType, homingEnableTime,
           homingArriveDistance, bulletRotateSpeed, lockOnMaxCount, homingAngle)
};

class SkillAttackRangeMaster : public Table<SkillAttackRangeMaster, int, SkillAttackRangeRecord>
{
public:
    static constexpr std::string_view FileName = "SkillAttackRangeData";
};

struct SkillAttackBulletRecord
{
    int id = 0;
    std::string modelPath;
    std::string shootEffectPath;
    std::string hitEffectPath;
    int shootSEId = 0;
    int moveSEId = 0;
    int hitSEId = 0;
    int radius = 0;  ///< of a missile's blast

    FIELDS(SkillAttackBulletRecord, id, modelPath, shootEffectPath, hitEffectPath, shootSEId, moveSEId, hitSEId,
           radius)
};

class SkillAttackBulletMaster : public Table<SkillAttackBulletMaster, int, SkillAttackBulletRecord>
{
public:
    static constexpr std::string_view FileName = "SkillAttackBulletData";
};

/// How a skill moves its unit. The id is that of the skill's program.
struct SkillAttackMoveRecord
{
    int id = 0;
    glm::vec3 distance{};
    float duration = 0;
    int moveSeId = 0;

    FIELDS(SkillAttackMoveRecord, id, distance, duration, moveSeId)
};

class SkillAttackMoveMaster : public Table<SkillAttackMoveMaster, int, SkillAttackMoveRecord>
{
public:
    static constexpr std::string_view FileName = "SkillAttackMoveData";
};

/// The sounds of a skill. The id is that of the skill's program.
struct SkillAttackSeRecord
{
    int id = 0;
    int skillStart = 0;
    int skillMove = 0;
    int skillHit = 0;
    int skillDead = 0;

    FIELDS(SkillAttackSeRecord, id, skillStart, skillMove, skillHit, skillDead)
};

class SkillAttackSeMaster : public Table<SkillAttackSeMaster, int, SkillAttackSeRecord>
{
public:
    static constexpr std::string_view FileName = "SkillAttackSeData";
};

/// The area in front of a unit in which a skill finds its targets.
struct SkillRegionRecord
{
    int id = 0;
    Battle::Skill::Data::AttackColliderInitPosType colliderInitPosType{};
    Battle::AttackRegionType regionType{};
    float regionRange = 0;
    float regionWidth = 0;
    float offsetX = 0, offsetY = 0, offsetZ = 0;
    float rotateX = 0, rotateY = 0, rotateZ = 0;

    glm::vec3 OffsetPosition() const { return {offsetX, offsetY, offsetZ}; }
    glm::vec3 OffsetEuler() const { return {rotateX, rotateY, rotateZ}; }

    FIELDS(SkillRegionRecord, id, colliderInitPosType, regionType, regionRange, regionWidth, offsetX, offsetY, offsetZ,
           rotateX, rotateY, rotateZ)
};

class SkillRegionMaster : public Table<SkillRegionMaster, int, SkillRegionRecord>
{
public:
    static constexpr std::string_view FileName = "SkillRegionData";
};

}
