#include "rules/UnitStatus.h"

#include "data/guide/Figures.h"
#include "rules/BuffSums.h"

namespace ziz::Battle {

namespace {

using enum SkillParameterKind;

class Bonuses
{
public:
    void Add(std::vector<Master::RandomPropertyRecord const*> const& properties)
    {
        for (auto const* each : properties)
            Add({SkillParameterKind(each->parameterId), SkillTargetKind::Self, {each->value1, each->value2, each->value3, each->value4, each->value5}});
    }

    /// What waits for a condition is no part of it.
    void Add(Master::PassiveSkillRecord const* skill)
    {
        if (!skill)
            return;
        for (auto const& effect : skill->Effects())
            for (auto const* root : effect.conditions)
                if (root->conditionKind == SkillConditionKind::Always)
                    for (auto const* row : Master::AbnormalConditionMaster::GetById(root->effectId))
                        Add(row->Effect());
    }

    std::vector<StatusFigure> Figures(float abnormalStatus, float reload) const;

private:
    void Add(Master::SkillValue const& value)
    {
        buffs.push_back(MakeBuff(value, std::make_shared<BuffStartParam>()));
        buffs.back()->isPending = false;
    }

    /// By how many seconds states last longer.
    float StateTime(int stateKind) const
    {
        float sum = 0;
        for (auto const& buff : buffs)
            if (buff->Is(AbnormalConditionTime) && buff->IntValue(2) == stateKind)
                sum += buff->Value(1);
        return sum;
    }

    std::vector<Buff> buffs;
};

std::vector<StatusFigure> Bonuses::Figures(float abnormalStatus, float reload) const
{
    constexpr int ofBuffs = 1, ofDebuffs = 2;
    constexpr bool isAmount = false, noSign = false;
    BuffSums sums;
    sums.Collect(buffs);
    auto const& [burn, shock, rust, cut] = sums.attributeChange;
    auto const& [burnMore, shockMore, rustMore, cutMore] = sums.attributeChangeBuff;
    return {{"格闘", sums[FightingBuff]},
            {"射撃", sums[ShootingBuff]},
            {"命中", sums[HitBuff]},
            {"回避", sums[AvoidanceBuff]},
            {"耐久", sums[HPUp], isAmount},
            {"単発攻撃補正", sums[AttackBuff]},
            {"防御補正", sums[DefenseBuff]},
            {"通常攻撃倍率", sums[ApplyDamageBuff]},
            {"クリティカル倍率", sums[CriticalBuff]},
            {"クリティカル発生率", sums[CriticalHitRate]},
            {"ダメージ倍率", sums[DamageBuff]},
            {"ダメージ軽減倍率", sums[DamageReduceBuff]},
            {"射撃速度補正", sums[AttackSpeedBuff]},
            {"状態異常値", abnormalStatus, isAmount, noSign},
            {"燃焼属性変換率", burn},
            {"燃焼属性ダメージ倍率", burnMore},
            {"電磁属性変換率", shock},
            {"電磁属性ダメージ倍率", shockMore},
            {"腐食属性変換率", rust},
            {"腐食属性ダメージ倍率", rustMore},
            {"切断属性変換率", cut},
            {"切断属性ダメージ倍率", cutMore},
            {"スキルダメージ倍率", sums[SkillDamageBuff]},
            {"操縦士スキル倍率", sums[PilotSkillDamageBuff]},
            {"機体スキル倍率", sums[ZURSkillDamageBuff]},
            {"拡張兵装倍率", sums[ExWeaponDamageBuff]},
            {"DoTダメージ倍率", sums[DoTDamageBuff]},
            {"DoT軽減倍率", sums[DoTDamageReduceBuff]},
            {"マルチロックオン上限", sums[MultiLockonCount], isAmount},
            {"バフ効果時間", StateTime(ofBuffs), isAmount},
            {"デバフ効果時間", StateTime(ofDebuffs), isAmount},
            {"状態異常付与確率", sums[AbnormalConditionGrantRateUp]},
            {"リロード", reload, isAmount, noSign},
            {"リロード補正", sums[ReloadBuff]},
            {"近接攻撃速度補正", sums[MeleeAttackSpeedBuff]}};
}

}

std::string StatusFigure::StatusText() const
{
    return fmt::format("{}{}{}", hasSign && value > 0 ? "+" : "", data::rt::StatusFigure(value), isPercent ? "%" : "");
}

std::string StatusFigure::PropertyText() const { return data::rt::PropertyFigure(value) + (isPercent ? "%" : ""); }

std::vector<StatusFigure> StatusOf(data::rt::Unit const& unit)
{
    Bonuses bonuses;
    auto const& [pilot, support, zur, staminaRate, isLending] = unit;
    if (zur)
        for (auto const& properties : {zur->GetWeapon()->RandomProperties(), zur->RandomProperties()})
            bonuses.Add(properties);
    bonuses.Add(pilot ? pilot->passiveSkill() : nullptr);
    bonuses.Add(support ? support->exPassiveSkill() : nullptr);
    bonuses.Add(zur ? zur->passiveSkill_1() : nullptr);
    bonuses.Add(zur ? zur->passiveSkill_2() : nullptr);

    return bonuses.Figures(pilot ? float(pilot->ParamBasic().abnormalStastus) : 0, zur ? float(zur->Reload()) : 0);
}

std::vector<StatusFigure> StatusOf(std::vector<Master::RandomPropertyRecord const*> const& properties)
{
    Bonuses bonuses;
    bonuses.Add(properties);
    return bonuses.Figures(0, 0);
}

std::string FirstPropertyOf(data::rt::Weapon const& weapon)
{
    auto const properties = StatusOf(weapon.RandomProperties());
    auto const first = std::ranges::find_if(properties, [](auto const& each) { return each.value != 0; });
    return first == properties.end() ? "" : fmt::format("{} {}", first->name, first->PropertyText());
}

}
