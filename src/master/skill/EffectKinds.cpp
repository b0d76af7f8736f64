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

enum class Side { Nobody, Units, Enemies, Both };

/// What an effect's figure is.
enum class Figure
{
    Added,       ///< percent on top of the usual 100: 20 makes 120, and what has a fifth of the usual power has -80
    Share,       ///< percent as it stands, of hit points, damage or time
    HitPoints,
    Other        ///< seconds, metres, a number or none
};

struct EffectKind
{
    SkillParameterKind kind;
    Side serves;
    Figure figure;
};

using enum Side;
using enum Figure;

/// What isn't here serves nobody.
constexpr EffectKind kinds[] = {
    {CriticalBuff, Both, Added}, {CriticalHitRate, Both, Added}, {DamageBuff, Both, Added}, {AttackBuff, Both, Added}, {HitBuff, Both, Added},
    {AvoidanceBuff, Both, Added}, {AllTypeBuff, Both, Added}, {MoveSpeedBuff, Both, Added}, {WeakAttributeDamageBuff, Both, Added},
    {DoTDamage, Both, Added}, {DoTDamageBuff, Both, Added}, {AbnormalConditionGrantRateUp, Both, Added},
    {DamageReduceBuff, Both, Share}, {DoTDamageReduceBuff, Both, Share}, {DoTDamagePerMaxHP, Both, Share}, {AddDamageCorrect, Both, Share},
    {AbnormalResistBuff, Both, Share}, {BarrierByHP, Both, Share}, {AttributeBarrierByHp, Both, Share},
    {HPUp, Both, HitPoints},
    {BarrierPenetrate, Both, Other}, {Paralysis, Both, Other}, {ApplyAbnormal, Both, Other}, {CancelAbnormalCondition, Both, Other},
    {AbnormalConditionTime, Both, Other}, {AbnormalStackUp, Both, Other}, {NoOperation, Both, Other},

    {AttributeDamageBuff, Units, Added}, {ApplyDamageBuff, Units, Added}, {SkillDamageBuff, Units, Added}, {PilotSkillDamageBuff, Units, Added},
    {ZURSkillDamageBuff, Units, Added}, {ExWeaponDamageBuff, Units, Added}, {AttackSpeedBuff, Units, Added}, {MeleeAttackSpeedBuff, Units, Added},
    {AttackRangeBuff, Units, Added}, {FightingBuff, Units, Added}, {ShootingBuff, Units, Added}, {AttackTypeBuff, Units, Added},
    {ExtendedWeaponVorlakin, Units, Added},
    {AttributeChange, Units, Share}, {HPRepaier, Units, Share}, {ReloadBuff, Units, Share}, {BarrierByDamage, Units, Share},
    {SkillCTSpeedBuff, Units, Share},
    {BulletCountBuff, Units, Other}, {AddDamage, Units, Other}, {ShieldPenetrate, Units, Other}, {EmergencyAvoidance, Units, Other},
    {MotionChange, Units, Other}, {AttackMotionChange, Units, Other},

    {DefenseBuff, Enemies, Added}, {SpecialDefenseBuff, Enemies, Added}, {ActionDamageBuff, Enemies, Added}};

constexpr EffectKind none{};

EffectKind const& KindOf(SkillParameterKind effect)
{
    auto const* kind = std::ranges::find(kinds, effect, &EffectKind::kind);
    return kind == std::end(kinds) ? none : *kind;
}

bool Serves(SkillParameterKind effect, Side side) { return (int(KindOf(effect).serves) & int(side)) != 0; }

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
                CheckConditions(effect.conditions, Units);
        }
    }

    void CheckProperties()
    {
        for (auto const* property : RandomPropertyMaster::GetAllRecords())
        {
            source = fmt::format("{} {}", RandomPropertyMaster::FileName, property->id);
            Check({.parameterId = SkillParameterKind(property->parameterId), .target = SkillTargetKind::Self, .values = {property->value1}}, Units);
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
                CheckConditions(skill->BaseSkillSet(), Enemies);
        }
        for (auto const* action : EnemyActionSetMaster::GetAllRecords())
        {
            source = fmt::format("{} {}", EnemyActionSetMaster::FileName, action->id);
            for (auto const& effect : action->Effects())
                if (effect.parameterId != SkillParameterKind{})
                    Check(effect, Enemies);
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
        auto const side = !isForOthers ? owner : owner == Units ? Enemies : Units;

        if (!Serves(effect.parameterId, side))
            faults.push_back(fmt::format("{}: {} does nothing for {}.", source, ToString(effect.parameterId), side == Units ? "units" : "enemies"));
        else if (KindOf(effect.parameterId).figure == HitPoints && std::abs(effect.values[0]) < FewestPoints)
            faults.push_back(fmt::format("{}: {} is in hit points, and {} are too few.", source, ToString(effect.parameterId), effect.values[0]));
        if (effect.parameterId == ApplyAbnormal)
            CheckState(ParseNumber<int>(effect.memos[0]).value_or(0), side);
    }
};

}

bool IsPercent(SkillParameterKind effect) { return KindOf(effect).figure <= Share; }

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
