#include "master/skill/EffectKinds.h"

#include "master/battle/EnemyAction.h"
#include "master/mecha/ExtendedWeapon.h"
#include "master/mecha/RandomProperty.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/ZurSkill.h"
#include "utility/Numbers.h"

#include <set>

namespace ziz::Master {

namespace {

using enum SkillParameterKind;

enum class Side { Units = 1, Enemies = 2, Both = 3 };

struct EffectKind
{
    SkillParameterKind kind;
    Side serves;
};

/// What isn't here serves nobody.
constexpr EffectKind kinds[] = {
    {CriticalBuff, Side::Both}, {CriticalHitRate, Side::Both}, {DamageBuff, Side::Both}, {DamageReduceBuff, Side::Both},
    {AttackBuff, Side::Both}, {HitBuff, Side::Both}, {AvoidanceBuff, Side::Both}, {AllTypeBuff, Side::Both},
    {HPUp, Side::Both}, {MoveSpeedBuff, Side::Both}, {WeakAttributeDamageBuff, Side::Both}, {BarrierByHP, Side::Both},
    {BarrierPenetrate, Side::Both}, {AttributeBarrierByHp, Side::Both}, {Paralysis, Side::Both}, {DoTDamage, Side::Both},
    {DoTDamagePerMaxHP, Side::Both}, {DoTDamageBuff, Side::Both}, {DoTDamageReduceBuff, Side::Both}, {AddDamageCorrect, Side::Both},
    {ApplyAbnormal, Side::Both}, {CancelAbnormalCondition, Side::Both}, {AbnormalConditionGrantRateUp, Side::Both},
    {AbnormalConditionTime, Side::Both}, {AbnormalStackUp, Side::Both}, {AbnormalResistBuff, Side::Both}, {NoOperation, Side::Both},

    {AttributeChange, Side::Units}, {AttributeDamageBuff, Side::Units}, {ApplyDamageBuff, Side::Units}, {SkillDamageBuff, Side::Units},
    {PilotSkillDamageBuff, Side::Units}, {ZURSkillDamageBuff, Side::Units}, {ExWeaponDamageBuff, Side::Units}, {HPRepaier, Side::Units},
    {AttackSpeedBuff, Side::Units}, {MeleeAttackSpeedBuff, Side::Units}, {ReloadBuff, Side::Units}, {BulletCountBuff, Side::Units},
    {AttackRangeBuff, Side::Units}, {FightingBuff, Side::Units}, {ShootingBuff, Side::Units}, {AttackTypeBuff, Side::Units},
    {AddDamage, Side::Units}, {ShieldPenetrate, Side::Units}, {BarrierByDamage, Side::Units}, {SkillCTSpeedBuff, Side::Units},
    {EmergencyAvoidance, Side::Units}, {MotionChange, Side::Units}, {AttackMotionChange, Side::Units}, {ExtendedWeaponVorlakin, Side::Units},

    {DefenseBuff, Side::Enemies}, {SpecialDefenseBuff, Side::Enemies}, {ActionDamageBuff, Side::Enemies}};

bool Serves(SkillParameterKind effect, Side side)
{
    auto const* kind = std::ranges::find(kinds, effect, &EffectKind::kind);
    return kind != std::end(kinds) && (int(kind->serves) & int(side)) != 0;
}

/// Fewer hit points are nothing to a machine that has thousands.
constexpr float FewestPoints = 50;

class IdleEffects
{
public:
    std::vector<std::string> faults;

    template <class Skills>
    void CheckSkills(std::vector<SkillEffect> (Skills::Record::*effects)() const)
    {
        for (auto const* skill : Skills::GetAllRecords())
        {
            source = fmt::format("{} {}", Skills::FileName, skill->id);
            for (auto const& effect : (skill->*effects)())
                CheckConditions(effect.conditions, Side::Units);
        }
    }

    void CheckProperties()
    {
        for (auto const* property : RandomPropertyMaster::GetAllRecords())
        {
            source = fmt::format("{} {}", RandomPropertyMaster::FileName, property->id);
            Check({.parameterId = SkillParameterKind(property->parameterId), .target = SkillTargetKind::Self, .values = {property->value1}}, Side::Units);
        }
    }

    /// Blades never reload, and guns strike no blows.
    template <class Machines, class Properties>
    void CheckDrawnProperties()
    {
        for (auto const* machine : Machines::GetAllRecords())
        {
            bool const isMelee = OrDefault(WeaponKindMaster::GetById(machine->weaponKind)).majorKind == WeaponMajorKind::Melee;
            auto const idle = isMelee ? ReloadBuff : MeleeAttackSpeedBuff;
            for (auto const* drawn : Properties::GetByTableId(machine->randomPropertyTableId))
                if (SkillParameterKind(drawn->ranomProperty().parameterId) == idle)
                    faults.push_back(fmt::format("{} {}: {} does nothing for its kind.", Machines::FileName, machine->id, ToString(idle)));
        }
    }

    void CheckEnemies()
    {
        for (auto const* skill : EnemySkillRelationDataMaster::GetAllRecords())
        {
            source = fmt::format("{} {}", EnemySkillRelationDataMaster::FileName, skill->id);
            if (skill->skillCategory == EnemySkillCategory::PassiveSkill)
                CheckConditions(skill->BaseSkillSet(), Side::Enemies);
        }
        for (auto const* action : EnemyActionSetMaster::GetAllRecords())
        {
            source = fmt::format("{} {}", EnemyActionSetMaster::FileName, action->id);
            for (auto const& effect : action->Effects())
                if (effect.parameterId != SkillParameterKind{})
                    Check(effect, Side::Enemies);
        }
    }

private:
    std::string source;
    std::set<std::pair<int, Side>> seen;  ///< states may lead to each other

    void CheckConditions(BaseSkillMaster::Rows const& conditions, Side owner)
    {
        for (auto const* condition : conditions)
            CheckState(condition->effectId, owner);
    }

    void CheckState(int id, Side owner)
    {
        if (seen.insert({id, owner}).second)
            for (auto const* row : AbnormalConditionMaster::GetById(id))
                Check(row->Effect(), owner);
    }

    void Check(SkillValue const& effect, Side owner)
    {
        using enum SkillTargetKind;
        bool const isForOthers = effect.target == LockOnTarget || effect.target == AOETarget || effect.target == AttackHitTarget;
        auto const side = !isForOthers ? owner : owner == Side::Units ? Side::Enemies : Side::Units;

        if (!Serves(effect.parameterId, side))
            faults.push_back(fmt::format("{}: {} does nothing for {}.", source, ToString(effect.parameterId), side == Side::Units ? "units" : "enemies"));
        else if (!IsPercent(effect.parameterId) && std::abs(effect.values[0]) < FewestPoints)
            faults.push_back(fmt::format("{}: {} is in hit points, and {} are too few.", source, ToString(effect.parameterId), effect.values[0]));
        if (effect.parameterId == ApplyAbnormal)
            CheckState(ParseNumber<int>(effect.memos[0]).value_or(0), side);
    }
};

}

bool IsPercent(SkillParameterKind effect) { return effect != HPUp; }

std::vector<std::string> FindIdleEffects()
{
    IdleEffects idle;
    idle.CheckSkills<PassiveSkillMaster>(&PassiveSkillRecord::Effects);
    idle.CheckSkills<CharacterSkillMaster>(&CharacterSkillRecord::Effects);
    idle.CheckSkills<ZurSkillMaster>(&ZurSkillRecord::Effects);
    idle.CheckSkills<ExtendedWeaponMaster>(&ExtendedWeaponRecord::effects);
    idle.CheckProperties();
    idle.CheckDrawnProperties<WeaponMaster, WeaponRandomPropertyMaster>();
    idle.CheckDrawnProperties<ZurMaster, ZurRandomPropertyMaster>();
    idle.CheckEnemies();
    return std::move(idle.faults);
}

}
