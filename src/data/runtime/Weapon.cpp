#include "data/runtime/Weapon.h"

#include "master/mecha/RecyclePoint.h"
#include "utility/Random.h"

namespace data::rt {

std::vector<Master::RandomPropertyRecord const*> PropertiesOf(std::initializer_list<int> ids)
{
    std::vector<Master::RandomPropertyRecord const*> properties;
    for (int id : ids)
        if (auto const* property = Master::RandomPropertyMaster::GetById(id); property->id != 0)
            properties.push_back(property);
    return properties;
}

std::array<int, 3> DrawProperties(std::vector<Master::RandomPropertyTableRecord const*> const& table)
{
    std::array<int, 3> drawn{};
    for (int& id : drawn)
        if (auto const* row = WeightSample(table, &Master::RandomPropertyTableRecord::weight))
            id = row->propertyId;
    return drawn;
}

void Weapon::Init(std::shared_ptr<UserWeapon> const& user)
{
    Init(user, user ? Master::WeaponMaster::GetById(user->weaponId) : nullptr);
}

int Weapon::standardAttack() const
{
    if (!userData)
        return 0;
    auto const* exact = Master::WeaponAttackMaster::GetByUserWeapon(MasterRow().attackId, userData->level, userData->attack);
    return OrDefault(exact ? exact : MasterRow().getWeaponAttackTable(userData->level)).standardAttack;
}

Master::ExtendedWeaponRecord const* Weapon::ExtendedWeapon_1() const
{
    return userData ? Master::ExtendedWeaponMaster::GetById(userData->extendedWeaponId_1) : nullptr;
}

Master::ExtendedWeaponRecord const* Weapon::UniqueExtendedWeapon() const
{
    return Master::ExtendedWeaponMaster::GetById(MasterRow().uniqueExtendedWeaponId);
}

std::vector<Master::RandomPropertyRecord const*> Weapon::RandomProperties() const
{
    if (!userData)
        return {};
    return PropertiesOf({userData->randomPropertyId_1, userData->randomPropertyId_2, userData->randomPropertyId_3});
}

int Weapon::RecyclePoint() const
{
    auto const rarity = userData ? MasterRow().rarity : Rarity::N;
    return OrDefault(Master::RecyclePointMaster::GetRecyclePoint(RecycleKind::Weapon, rarity, Level())).point;
}

int Weapon::AtLevel(int Master::WeaponRecord::*min, int Master::WeaponRecord::*max) const
{
    auto const& row = MasterRow();
    if (row.levelMax == 0)
        return row.*min;
    return row.*min + int(int64_t(Level()) * (row.*max - row.*min) / row.levelMax);
}

}
