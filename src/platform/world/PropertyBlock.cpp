#include "platform/world/PropertyBlock.h"

namespace platform {

void PropertyBlock::Clear(std::string_view name)
{
    if (auto const found = values.find(name); found != values.end())
        values.erase(found);
}

Color const* PropertyBlock::Find(std::string_view name) const
{
    auto const found = values.find(name);
    return found == values.end() ? nullptr : &found->second;
}

PropertyBlock& PropertyBlock::Global()
{
    static PropertyBlock block;
    return block;
}

}
