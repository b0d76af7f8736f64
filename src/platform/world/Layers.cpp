#include "platform/world/Layers.h"

#include "platform/Number.h"

namespace platform {

int LayerNumber(std::string_view name)
{
    int number = 0;
    if (StoreNumber(name, TypeOf<int>, &number).empty())
        return number;

    static std::vector<std::string> names{"Default"};
    number = int(std::ranges::find(names, name) - names.begin());
    if (number == 32)
        throw std::runtime_error(fmt::format("There is no room for a layer \"{}\"", name));
    if (number == int(names.size()))
        names.emplace_back(name);
    return number;
}

LayerMask::LayerMask(std::initializer_list<std::string_view> names) : bits(0)
{
    for (auto name : names)
        Set(name, true);
}

void LayerMask::Set(std::string_view name, bool has)
{
    auto const bit = 1u << LayerNumber(name);
    bits = has ? bits | bit : bits & ~bit;
}

}
