// What a unit brings into every battle: the bonuses of its skills and properties that depend on nothing.
#pragma once

#include "data/runtime/Unit.h"

namespace ziz::Battle {

struct StatusFigure
{
    std::string_view name;
    float value = 0;
    bool isPercent = true;
    bool hasSign = true;  ///< "+5.00%"

    /// As the status of a unit shows it, and as one of its properties is told.
    std::string StatusText() const;
    std::string PropertyText() const;
};

/// All that there are, in the order in which they are shown; most are 0. Places of the unit may be empty.
std::vector<StatusFigure> StatusOf(data::rt::Unit const& unit);
/// The same for random properties alone.
std::vector<StatusFigure> StatusOf(std::vector<Master::RandomPropertyRecord const*> const& properties);
/// The first of these that a weapon has, as in "攻撃力 +5.00%". Empty if there is none.
std::string FirstPropertyOf(data::rt::Weapon const& weapon);

}
