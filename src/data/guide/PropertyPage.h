// What is to be told of a random property or an extended weapon.
#pragma once

#include "data/guide/PropertyGroups.h"
#include "master/mecha/ExtendedWeapon.h"

namespace data::rt {

struct PropertyPage
{
    std::string_view kind;  ///< "プロパティ"
    std::string name, description;
    std::string icon;       ///< the path of its picture
    std::string movie;      ///< the path of a film that shows it; empty without one
};

PropertyPage PageOf(Master::RandomPropertyRecord const& property);
/// With the lowest and the highest value that it can have.
PropertyPage PageOf(PropertyGroup const& group);
PropertyPage PageOf(Master::ExtendedWeaponRecord const& weapon);

/// All that such a table can give.
std::vector<PropertyPage> PossibleProperties(std::vector<Master::RandomPropertyTableRecord const*> const& table);

}
