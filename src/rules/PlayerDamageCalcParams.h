// The combat record of one of the player's units, and the damage that it does to enemies.
#pragma once

#include "rules/DamageCalcParams.h"
#include "rules/UnitCounters.h"
#include "rules/UnitStats.h"

namespace ziz::Battle {

class PlayerDamageCalcParams final : public DamageCalcParams
{
public:
    /// `unit` must stay.
    PlayerDamageCalcParams(UnitStats const& unit, Surroundings& surroundings, CombatOwner& owner);

    PlayerDamageCalcParams* AsPlayer() override { return this; }

    UnitStats const& unit;
    UnitCounters counters;

    /// Pilots of the leader's colour whose level is lower fight at his.
    void SetLeaderLevelSync(AttributeType leaderAttribute, int leaderLevel);
    void SetBuffAtStartOfBattle() override;

    struct NormalHit
    {
        CalcAttackType attackType{};
        bool vsShield = false;   ///< it meets the enemy's shield
        int attackCount = 1;     ///< which hit of the attack it is, from 1
        float attackPower = 10000;  ///< ten thousandths
        bool isMotionChange = false;
    };
    /// The hit is reckoned and counted, not yet applied.
    DamageResult CalcNormalDamage(EnemyDamageCalcParams& enemy, NormalHit const& hit);

    struct SkillHit
    {
        CalcSkillType skillType{};
        CalcAttackType attackType{};
        bool vsShield = false;
        int attackCount = 1;
        bool isUniqueExWeapon = false;
        bool isUpdateAttackType = false;  ///< the result shows `attackType`, whatever the skill reckons with
        float attackPower = 10000;
        bool skillAttackExWeapon = false;  ///< the companion robot's stronger attack
        bool isContinuousDamage = false;   ///< starts nothing by counts
    };
    DamageResult CalcSkillDamage(EnemyDamageCalcParams& enemy, SkillHit const& hit);

    /// Around the use of a skill: `isBefore` at its start, with the bullets left; then with each hit's target.
    /// True if any buff started.
    bool CheckSkillBuffs(CalcSkillType skillType, DamageCalcParams* target, bool isUniqueExWeapon, int bulletRemain, bool isBefore);
    /// After each shot.
    bool CheckBuffStartByAttackRemain(int remains, bool isEffect = false);

    /// The element of the unit's attacks now.
    AttributeEffect GetAttackAttribute();

    /// A skill starts: it may grant a jump out of danger again. A skill ends.
    void StartSkill();
    void EndSkill();

private:
    void AddRandomProperties();
    void AddSkillEffect(Master::SkillEffect const& effect, bool isPassive, CalcSkillType cause, bool isBefore);
    void AddChildMarkers(Master::BaseSkillRecord const& node, std::shared_ptr<BuffStartParam> const& start, Master::SkillEffect const& effect, bool isPassive, CalcSkillType cause);
    void CollectSkills(CalcSkillType skillType, bool isUniqueExWeapon, bool isBefore);
    SkillStats const* FindSkill(CalcSkillType skillType, bool isUniqueExWeapon) const;
    void NoticeEarlyEffects(CalcSkillType skillType);

    bool CheckBuffStartByCountry(DamageCalcParams* target, bool isEffect = false);
    bool CheckBuffStartByAttribute(DamageCalcParams* target, bool isEffect = false);
    void CheckBuffStartByElement(DamageCalcParams* target, bool isAfterAttack, bool isEffect = false);
    bool CheckAffectAttribute(BuffStartParam const& start, DamageCalcParams* target);
    void CheckBeforeHit(DamageCalcParams* target);
    void CheckCounts(CalcSkillType cause, DamageCalcParams& target, int attackCount);
    void CheckHitAttack(EnemyDamageCalcParams& enemy, CalcSkillType skillType);
    void InflictElements(DamageCalcParams& target, float attackBaseDamage);

    AttributeEffect NormalizeAttributeChange();
    float ChangeAttributes(float damage) const;
    struct Dealt
    {
        int damage = 0;
        bool isShieldReduced = false;
    };
    Dealt FinishDamage(EnemyDamageCalcParams const& enemy, CalcAttackType attackType, float damage, bool vsShield, float attackPower) const;
    int PassBarriers(EnemyDamageCalcParams& enemy, int damage, bool isDotDamage);

    int standardAttack = 0;
    float applyDamage = 0;         ///< percent, of random properties
    float skillDamageCorrect = 0;  ///< percent, of the skill that is reckoned with
    std::vector<int> addedElements;  ///< that the latest attack inflicted
};

}
