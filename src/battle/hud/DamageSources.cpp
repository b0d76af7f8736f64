#include "battle/hud/DamageSources.h"

#include "data/pictures/PicturePaths.h"
#include "master/mecha/ExtendedWeapon.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/ZurSkill.h"
#include "utility/Numbers.h"

#include <numeric>

namespace ziz::Battle {

namespace {

template <class Skill>
DamageSource SourceOf(Skill const* skill)
{
    return skill ? DamageSource{skill->Name(), PicturePaths::Skill(skill->icon)} : DamageSource{};
}

DamageSource SourceOf(Master::ExtendedWeaponRecord const* weapon)
{
    return weapon ? DamageSource{weapon->Name(), PicturePaths::ExtendedWeapon(weapon->id)} : DamageSource{};
}

/// Without a name the unit has no such thing.
DamageSource SourceOf(UnitStats const& unit, UnitCounters const& counters, CalcSkillType cause)
{
    std::string const weapon = PicturePaths::WeaponKind(unit.weaponKind, WeaponKindPicture::Icon);
    switch (cause)
    {
    case CalcSkillType::Normal: return {unit.IsMelee() ? "近接" : "射撃", weapon};
    case CalcSkillType::PilotSkill: return SourceOf(Master::CharacterSkillMaster::GetById(unit.pilotSkill.id));
    case CalcSkillType::ZURSkill: return SourceOf(Master::ZurSkillMaster::GetById(unit.zurSkill.id));
    case CalcSkillType::ExWeapon: return SourceOf(unit.extendedWeapons.empty() ? nullptr : Master::ExtendedWeaponMaster::GetById(unit.extendedWeapons[0].id));
    case CalcSkillType::UniqExWeapon: return SourceOf(Master::ExtendedWeaponMaster::GetById(unit.uniqueExtendedWeapon.id));
    case CalcSkillType::DotDamage: return {counters.appliedDamages[size_t(cause)] > 0 ? "状態異常" : "", {}};
    case CalcSkillType::Vorlakin: return {counters.passiveExWeaponName, weapon};
    default: return {};
    }
}

}

std::vector<DamageSource> SourcesOf(UnitStats const& unit, UnitCounters const& counters)
{
    using enum CalcSkillType;
    auto const total = TotalDamage(counters);
    std::vector<DamageSource> sources;
    int sum = 0;
    for (auto const cause : {Normal, PilotSkill, ZURSkill, ExWeapon, UniqExWeapon, DotDamage, Vorlakin})
    {
        auto source = SourceOf(unit, counters, cause);
        if (source.name.empty())
            continue;
        size_t const place = size_t(cause);
        source.damage = counters.appliedDamages[place];
        source.share = total > 0 ? int(RoundHalfAway(double(source.damage) / double(total) * 100)) : 0;
        source.misses = counters.missCounts[place];
        source.uses = counters.usedCounts[place];
        source.heals = counters.appliedHeals[place];
        sum += source.share;
        sources.push_back(std::move(source));
    }
    if (sum != 0)
        std::ranges::max_element(sources, {}, &DamageSource::share)->share += 100 - sum;
    return sources;
}

std::array<int64_t, 6> DamageByKind(UnitCounters const& counters)
{
    using enum CalcSkillType;
    auto const by = [&](CalcSkillType cause) { return counters.appliedDamages[size_t(cause)]; };
    return {by(Normal), by(PilotSkill), by(ZURSkill), by(ExWeapon) + by(UniqExWeapon) + by(Vorlakin), by(DotDamage), by(Others)};
}

int64_t TotalDamage(UnitCounters const& counters)
{
    return std::accumulate(counters.appliedDamages.begin(), counters.appliedDamages.end(), int64_t(0));
}

}
