// How the effects of skills, machines and weapons are written. Digits beyond are cut, not rounded.
#pragma once

#include <string>

namespace data::rt {

/// With its sign, and the fewer decimals the larger it is: "+5.67", "+12.3", "-150".
std::string PropertyFigure(float value);
/// With two decimals: "5.67".
std::string StatusFigure(float value);

}
