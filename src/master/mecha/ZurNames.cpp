#include "master/mecha/ZurNames.h"

#include "utility/Sequences.h"

namespace ziz::Master {

glm::vec4 ZurModelRecord::EffectColor() const
{
    auto const at = [this](int index) { return ElementAtOrDefault(effectColor, index); };
    return {at(0), at(1), at(2), at(3)};
}

glm::vec3 ZurModelRecord::EffectPosition() const
{
    auto const at = [this](int index) { return ElementAtOrDefault(effectPosition, index); };
    return {at(0), at(1), at(2)};
}

}
