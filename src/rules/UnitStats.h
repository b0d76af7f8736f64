// A pilot in his ZUR with its weapon, in the numbers that the rules of battle reckon with.
#pragma once

#include "data/runtime/Unit.h"

namespace ziz::Battle {

/// An active skill or an extended weapon. Without an id there is none.
struct SkillStats
{
    int id = 0;
    int skillId = 0;
    bool isShowLog = false;
    float damageBuff = 0;  ///< percent
    WeaponMajorKind weaponKind{};
    std::vector<bool> isMeleeAttack;  ///< of each attack of its program, from the first
    std::vector<Master::SkillEffect> effects;

    bool IsValid() const { return id != 0; }
};

SkillStats StatsOf(Master::CharacterSkillRecord const& skill);
SkillStats StatsOf(Master::ZurSkillRecord const& skill);
SkillStats StatsOf(Master::ExtendedWeaponRecord const& weapon);

struct PassiveSkillStats
{
    int id = 0;
    bool isShowLog = false;
    std::vector<Master::SkillEffect> effects;
};

PassiveSkillStats StatsOf(Master::PassiveSkillRecord const& skill);

struct UnitStats
{
    int unitNumber = 0;  ///< from 1
    int characterId = 0;
    int nationality = 0;
    AttributeType attribute = AttributeType::NONE;
    int attributeCoef = 100;
    bool isLent = false;
    bool isGate = false;

    int level = 0;
    int fighting = 0, shooting = 0, hit = 0, avoidance = 0;
    int criticalRatio = 0, criticalDamage = 0;
    int abnormalStatus = 0, abnormalStatusMin = 0, abnormalStatusMax = 0;

    int attack = 0;
    int standardAttack = 0;
    int weaponKind = 0;
    int motionKind = 0;     ///< the kind of blade whose blows it strikes, if that is another one
    float attackRange = 0;
    float targetRange = 0;  ///< within which it looks for targets
    float attackSpeed = 0;  ///< of its blows, on top of the usual one: 0.2 is a fifth more
    int capacity = 0;       ///< bullets of a magazine, or blows of a combo
    float reload = 0;       ///< seconds
    int fasterReload = 0;   ///< percent of it that the ZUR saves
    float moveSpeed = 0;
    float followSpeed = 0;  ///< on top of it, while it follows another unit
    float bulletSpeed = 0;
    float bulletDuration = 0;

    // What it looks like: names of content/world/models. A gate holds nothing.
    std::string model;
    std::string weaponModel;
    data::rt::HoldType hold{};
    data::rt::GripType rightGrip{}, leftGrip{};

    int maxHp = 0;
    int currentHp = 0;
    int baseHp = 0;  ///< of pilot and ZUR, whatever the sortie has done to them

    std::vector<Master::RandomPropertyRecord const*> randomProperties;  ///< the weapon's, then the ZUR's

    PassiveSkillStats pilotPassive, supportPassive, zurPassive1, zurPassive2;
    SkillStats pilotSkill, zurSkill;
    std::vector<SkillStats> extendedWeapons;
    SkillStats uniqueExtendedWeapon;

    bool IsMelee() const { return weaponKind < 2001; }

    /// Who they are: for names, models and all that is no rule. Without one in battles of tools and tests.
    data::rt::Unit unit;
};

/// A unit of the player's, at the start of a sortie. Its pilot already has what his support adds.
UnitStats StatsOf(data::rt::Unit const& unit);
/// What the tables say of a pilot, a ZUR and a weapon as they come, with skills of the first level.
UnitStats StatsOf(Master::CharacterRecord const& pilot, int level, Master::ZurRecord const& zur, Master::WeaponRecord const& weapon, int weaponLevel);

}
