// Layers sort objects for cameras and questions. Each has a name; SceneObject::layer holds its number.
#pragma once

#include "Common.h"

namespace platform {

/// A new name takes the next free number, and a number such as "5" stands for itself. "Default" is 0; there are 32.
int LayerNumber(std::string_view name);

/// Some layers, or all of them.
class LayerMask
{
public:
    LayerMask() = default;
    LayerMask(std::initializer_list<std::string_view> names);

    bool Has(int layer) const { return bits >> (layer & 31) & 1; }
    bool HasAny(LayerMask const& other) const { return (bits & other.bits) != 0; }
    void Set(std::string_view name, bool has);

private:
    uint32_t bits = ~0u;
};

}
