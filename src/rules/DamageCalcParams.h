// The combat record of a fighter: his strength, his buffs and states, and the arithmetic of hits.
#pragma once

#include "rules/AttributeBarriers.h"
#include "rules/BuffSums.h"
#include "rules/DamageReductions.h"
#include "rules/MotionChanges.h"
#include "rules/SkillSpeeds.h"
#include "rules/Surroundings.h"

namespace ziz::Battle {

class EnemyDamageCalcParams;

/// Attacks in close combat and from afar.
ENUM(CalcAttackType, Melee, Ranged)
ENUM(BuffStartCountUpType, Action, Hit)

/// Records point at each other, also at those of the dead: keep all of a battle's until it is over.
class DamageCalcParams
{
public:
    DamageCalcParams(Surroundings& surroundings, CombatOwner& owner) : surroundings(surroundings), owner(owner) {}
    virtual ~DamageCalcParams() = default;
    DamageCalcParams(DamageCalcParams const&) = delete;

    virtual PlayerDamageCalcParams* AsPlayer() { return nullptr; }
    virtual EnemyDamageCalcParams* AsEnemy() { return nullptr; }

    // The fighter himself; percent where it is a chance
    int Level = 0;
    int LeaderCorrectionValue = 0;  ///< levels that a leader adds
    float HitRate = 0, AvoidanceRate = 0;
    float Attack = 0, Defense = 0;
    float AttackTypeMelee = 0, AttackTypeRanged = 0;
    float CriticalHitRate = 0, CriticalCorrect = 0;
    AbnormalStatus Abnormal;  ///< of the states that he inflicts
    float AbnormalResist = 0;
    AttributeType Attribute{};
    float AttributeCoef = 100;
    int MaxHp = 0, CurrentHp = 0;
    void SetCurrentUserHpParam(int maxHp, int currentHp) { MaxHp = maxHp, CurrentHp = currentHp; }

    // His latest attack
    bool IsCritical = false;
    float AttackType = 0;
    float AttackBaseDamage = 0;
    float SkillDamage = 0;

    // His buffs, summed up
    BuffSums buffs;
    float AttackSpeedBuff() const { return 1 + buffs[SkillParameterKind::AttackSpeedBuff] * 0.01f; }
    float MeleeAttackSpeedBuff() const { return 1 + buffs[SkillParameterKind::MeleeAttackSpeedBuff] * 0.01f; }
    float AttackRangeBuff() const { return 1 + buffs[SkillParameterKind::AttackRangeBuff] * 0.01f; }
    float MoveSpeedBuff() const { return 1 + buffs[SkillParameterKind::MoveSpeedBuff] * 0.01f; }
    bool IsParalysis() const { return buffs[SkillParameterKind::Paralysis] > 0; }
    int HPUp() const;

    SkillSpeeds skillSpeeds;
    MotionChanges motionChanges;
    AttributeBarriers barriers;
    float BarrierDurable = 0;  ///< of the plain barrier
    bool IsBarrier() const { return barriers.CurrentValue() > 0; }

    /// Once a frame: states hurt and run out, and so do timed buffs.
    void Update(float seconds);

    /// At the start of a battle or a life; then, once all numbers stand, what depends on them.
    virtual void SetBuffAtStartOfBattle() = 0;
    void SetBuffAfterParamAtStartOfBattle();
    /// Forgets all buffs and states, for another life.
    void ResetParams();
    /// The battle is over.
    void RemoveAbnormalGameEnd();

    // Starting buffs. `isEffect`: as an effect of a skill that runs.
    bool AddActiveBuffList(Buff buff);
    void CollectAllBuffs() { buffs.Collect(activeBuffs); }
    void CheckBuffStartByHP(float percent, bool isEffect = false);
    bool CheckBuffStartByAlways(DamageCalcParams* target = nullptr, bool isInitial = false, bool isEffect = false);
    bool CheckBuffStartByAbnormals(DamageCalcParams* target, bool isAdded, bool isEffect = false);
    /// Ends what was started for one attack only.
    void RestoreActiveBuffs();

    // States
    void AddAbnormal(std::shared_ptr<AbnormalParam> state, int row);
    void CancelAbnormal(int id);
    bool HasAbnormal(int id) const { return id != 0 && GetActiveAbnormal(id); }
    /// Suffers from a state of this element.
    bool HasAttributeAbnormal(int attributeGroup) const;
    AbnormalParam* GetActiveAbnormal(int id) const;
    /// Which icons of four buffs and four debuffs are on, and the keys of their names.
    void GetAbnormalBuffs(std::span<bool, 8> isOn, std::span<std::string, 8> names) const;
    std::span<std::shared_ptr<AbnormalParam> const> States() const { return states; }

    /// The jump out of danger that a state grants: about to run out, the time left, and used.
    bool IsEmergencyAvoidanceLimit(int abnormalId) const;
    float EmergencyAvoidanceDuration(int abnormalId) const;
    void RestoreEmergencyAvoidanceSkill(int abnormalId);

    /// Further hits that the latest one brings. Those that it has only started come with the next one.
    std::vector<DamageResult> const& GetAddDamages() const { return addDamages; }
    std::vector<DamageResult> TakeAddDamages() { return std::exchange(addDamages, {}); }
    void EndAddDamage();

    // Parts of a hit, asked of the attacker
    bool IsHit(DamageCalcParams& target);
    bool PreJudgementCriticalOccur();
    float calcCriticalMultiply() const;
    float calcLevelDifference(DamageCalcParams const& target) const;
    float calcRandom();
    float calcDamageMultiply() const { return 1 + buffs[SkillParameterKind::DamageBuff] * 0.01f; }
    float calcDamageReduce(DamageCalcParams const& target, int attackType) const;
    float calcAttributeCorrect(DamageCalcParams const& target, float damage) const;
    /// What a plain barrier lets through.
    float calcBarrierDamage(DamageCalcParams& target, float damage) const;
    float calcAttributeBarrierDamage(DamageCalcParams& target, float damage, bool isDotDamage) const;

protected:
    friend class PlayerDamageCalcParams;

    Surroundings& surroundings;
    CombatOwner& owner;

    /// Walk it by index: it grows while buffs start.
    std::vector<Buff> activeBuffs;
    bool isSkillDamage = false;
    bool isUpdateStack = true;

    void AddActiveBuff(Buff const& buff, DamageCalcParams* attacker);
    /// It starts on another fighter, who takes it from this one.
    void GiveBuff(DamageCalcParams& target, Buff const& buff) { target.AddActiveBuff(buff, this); }
    /// What a buff does once, when it starts.
    void ApplyBuffProc(Buff const& buff, DamageCalcParams* target, DamageCalcParams* attacker = nullptr, bool isEffect = false);
    /// Takes a pending buff into force, or tells the tree that its condition holds. True if the buff itself started.
    bool StartBuff(Buff const& buff, DamageCalcParams* target, bool isEffect, DamageCalcParams* attacker = nullptr, bool isTold = true);
    void CheckBuffStartByCounts(SkillConditionKind startType, CalcSkillType countType, BuffStartCountUpType upType,
                                DamageCalcParams& target, int attackCount);
    void ShowLog(Buff const& buff, LogSkillStatus status);
    void SetAddDamage(int damage, CalcAttackType attackType);
    /// The state is as strong as this fighter is now.
    void SignState(AbnormalParam& state, DamageCalcParams* attacker) const;

    /// Starts the pending buffs that pass the test.
    template <class Test>
    bool StartMatching(Test test, DamageCalcParams* target, bool isEffect)
    {
        bool hasStarted = false;
        for (size_t i = 0; i < activeBuffs.size(); ++i)
        {
            Buff const buff = activeBuffs[i];
            if (!buff->IsOff() && buff->isPending && test(*buff))
                hasStarted |= StartBuff(buff, target, isEffect);
        }
        if (hasStarted)
            CollectAllBuffs();
        return hasStarted;
    }

private:
    /// Up to four units, or the fighter himself.
    struct Recipients
    {
        std::array<DamageCalcParams*, 4> list{};
        size_t count = 0;

        void Add(DamageCalcParams* record)
        {
            if (record && count < list.size())
                list[count++] = record;
        }
        auto begin() const { return list.begin(); }
        auto end() const { return list.begin() + count; }
    };
    Recipients RecipientsOf(SkillTargetKind kind);

    void PassCondition(Buff const& marker, DamageCalcParams* target, bool isEffect);
    bool CheckAffectAbnormals(BuffStartParam const& start, DamageCalcParams* target);
    void CheckBuffStartByStackCount(AbnormalParam const& state);
    void CheckBuffAfterUpdate(AbnormalParam const* state);
    void BuildAttributeBarrier(BuffParam const& buff);
    void UpdateReduction(BuffParam const& buff, AbnormalParam const& state);
    void UndoBuff(BuffParam const& buff);

    void Heal(BuffParam const& buff, Recipients const& recipients);
    void ApplyAbnormal(Buff const& buff, DamageCalcParams* target, DamageCalcParams* attacker);
    void ApplyAbnormalBuff(BuffParam& buff, DamageCalcParams& target, DamageCalcParams* attacker, PlayerDamageCalcParams* weakest);
    DamageCalcParams& KeepWeakest(int abnormalId, PlayerDamageCalcParams& weakest);
    void CheckAddAbnormalTimeBuff(BuffParam const& buff);
    void AddAbnormalDuration(float seconds, int buffKind);
    void StartStateBuff(AbnormalParam& state);
    void RepeatStateBuff(AbnormalParam& state);
    void RemoveWeakerDot(AbnormalParam const& state);
    void Renew(AbnormalParam& existing, AbnormalParam const& state);
    void Stack(AbnormalParam& existing, AbnormalParam const& state, int row);
    static void MarkDotDamage(AbnormalParam const& state, bool isStack);
    void RemoveAbnormalBuffs(int abnormalId);
    void FinishAbnormal(AbnormalParam& state);

    bool UpdateStates(float seconds);
    bool UpdateTimedBuffs(float seconds);
    void ApplyDoTDamage(AbnormalParam& state, float seconds);
    bool IsWeakerDot(AbnormalParam const& state) const;
    DamageResult CalcDot(AbnormalParam const& state);
    AttributeBarriers::Barrier const* FindUsedUpBarrier(AbnormalParam const& state);

    float GetDamageReduceBuffValue(DamageCalcParams const& target, int attackType) const;

    DamageReductions reductions;
    std::vector<std::shared_ptr<AbnormalParam>> states;
    std::vector<DamageResult> addDamages;
    std::vector<float> addDamageShares;
    std::vector<std::pair<int, PlayerDamageCalcParams*>> weakestByState;
    bool isSameAvoidSkill = false;
    bool isSameAddTimeSkill = false;
    bool isShowEffectLog = false;
};

/// How strongly a state hurts with each tick.
int CalcDotBaseDamage(AbnormalParam const& state);
Effectiveness GetEffectiveness(AttributeType attack, AttributeType receive);

}
