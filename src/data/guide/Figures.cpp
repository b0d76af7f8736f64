#include "data/guide/Figures.h"

namespace data::rt {

namespace {

/// By way of the seven digits that a `float` holds: 2.3 stays 2.3.
std::string Cut(float value, size_t decimals)
{
    auto text = fmt::format("{:.9f}", std::stod(fmt::format("{:.6e}", value)));
    auto const point = text.find('.');
    text.resize(decimals == 0 ? point : point + 1 + decimals);
    return text;
}

}

std::string PropertyFigure(float value)
{
    float const size = std::abs(value);
    return (value >= 0 ? "+" : "") + Cut(value, size >= 100 ? 0 : size >= 10 ? 1 : 2);
}

std::string StatusFigure(float value) { return Cut(value, 2); }

}
