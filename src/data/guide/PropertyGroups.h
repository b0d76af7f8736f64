// What a table of random properties can give, as the encyclopedia tells it.
#pragma once

#include "data/user/Record.h"
#include "master/mecha/RandomProperty.h"

namespace data::rt {

/// The properties that one entry of the encyclopedia stands for.
struct PropertyGroup
{
    Master::RandomPropertyDictRecord const* entry = nullptr;
    std::vector<Master::RandomPropertyRecord const*> properties;  ///< never empty

    std::string Name() const { return entry->ParameterName; }
    /// With the lowest and the highest value that it can have.
    std::string Description() const;
};

/// `table` has the rows of a weapon's or a machine's properties.
std::vector<PropertyGroup> PropertyGroupsOf(std::vector<Master::RandomPropertyTableRecord const*> const& table);

}
