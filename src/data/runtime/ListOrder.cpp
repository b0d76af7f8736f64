#include "data/runtime/ListOrder.h"

namespace data::rt {

namespace {

template <class View>
using Key = double (*)(View const&);

double Acquired(auto const& unit) { return unit.UserData() ? double(unit.UserData()->acquisitionDate.UnixTime()) : 0; }
double RarityOf(auto const& unit) { return double(unit.MasterRow().rarity); }
double StageOf(auto const& unit) { return unit.ExceedLimitStage(); }
double LevelOf(auto const& unit) { return unit.Level(); }
double CostOf(auto const& unit) { return unit.Stamina(); }

template <int CharacterParameter::*value>
double ParameterOf(Character const& pilot) { return pilot.ParamTotal().*value; }
double CoefficientOf(Character const& pilot) { return pilot.MasterRow().attributeCoef; }
double PilotOf(Character const& pilot) { return pilot.CharacterId(); }

double GenerationOf(ZUR const& zur) { return zur.MasterRow().generation; }
double DurableOf(ZUR const& zur) { return zur.Durable(); }
double MobilityOf(ZUR const& zur) { return zur.Mobility(); }
double ModelOf(ZUR const& zur) { return zur.ZurId(); }

double KindOf(Weapon const& weapon) { return weapon.MasterRow().weaponKind; }
double FirePowerOf(Weapon const& weapon) { return weapon.FirePower(); }
double AttackOf(Weapon const& weapon) { return weapon.Attack(); }
double AttackRateOf(Weapon const& weapon) { return weapon.AttackRate(); }
double ReloadOf(Weapon const& weapon) { return weapon.Reload(); }
double CapacityOf(Weapon const& weapon) { return weapon.Capacity(); }
double RangeOf(Weapon const& weapon) { return weapon.MasterRow().attackRange; }
double TypeOf(Weapon const& weapon) { return weapon.WeaponId(); }

// In the order of the labels in data/local/UserSortData.cpp.
using Parameter = CharacterParameter;
constexpr Key<Character> pilotKeys[] = {
    Acquired, RarityOf, CoefficientOf, StageOf, LevelOf, ParameterOf<&Parameter::fighting>, ParameterOf<&Parameter::shooting>,
    ParameterOf<&Parameter::hit>, ParameterOf<&Parameter::avoidance>, ParameterOf<&Parameter::hp>, CostOf};
constexpr Key<ZUR> zurKeys[] = {Acquired, RarityOf, StageOf, GenerationOf, DurableOf, MobilityOf, CostOf};
constexpr Key<Weapon> weaponKeys[] = {Acquired, RarityOf, LevelOf, FirePowerOf, AttackOf, AttackRateOf, ReloadOf, CapacityOf, RangeOf};

// What decides between equal ones: the higher comes first, whatever the player chose.
constexpr Key<Character> pilotWorth[] = {RarityOf, LevelOf, CostOf, PilotOf, Acquired};
constexpr Key<ZUR> zurWorth[] = {RarityOf, GenerationOf, CostOf, ModelOf, Acquired};
constexpr Key<Weapon> weaponWorth[] = {RarityOf, KindOf, LevelOf, TypeOf, Acquired};

template <class View, size_t count, size_t worthCount>
void SortBy(Key<View> const (&keys)[count], Key<View> const (&worth)[worthCount], std::vector<std::shared_ptr<View>>& units, SortData const& sort)
{
    if (sort.index < 0 || size_t(sort.index) >= count)
        return;
    auto const key = keys[sort.index];
    std::ranges::stable_sort(units, [&](auto const& one, auto const& other) {
        if (double const a = key(*one), b = key(*other); a != b)
            return sort.IsAscending() ? a < b : a > b;
        for (auto const next : worth)
            if (double const a = next(*one), b = next(*other); a != b)
                return a > b;
        return false;
    });
}

template <class View, size_t count>
std::optional<int> NumberFrom(int first, Key<View> const (&keys)[count], View const& unit, SortData const& sort)
{
    if (sort.index < first || size_t(sort.index) >= count)
        return std::nullopt;
    return int(keys[sort.index](unit));
}

}

void SortUnits(std::vector<std::shared_ptr<Character>>& pilots, SortData const& sort) { SortBy(pilotKeys, pilotWorth, pilots, sort); }
void SortUnits(std::vector<std::shared_ptr<ZUR>>& zurs, SortData const& sort) { SortBy(zurKeys, zurWorth, zurs, sort); }
void SortUnits(std::vector<std::shared_ptr<Weapon>>& weapons, SortData const& sort) { SortBy(weaponKeys, weaponWorth, weapons, sort); }

std::optional<int> SortNumber(Character const& pilot, SortData const& sort) { return NumberFrom(5, pilotKeys, pilot, sort); }
std::optional<int> SortNumber(ZUR const& zur, SortData const& sort) { return NumberFrom(4, zurKeys, zur, sort); }

}
