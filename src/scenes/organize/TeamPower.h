// How strong a squad is, and what that comes from.
#pragma once

#include "platform/ui/Text.h"

namespace ziz {

/// `organize/Power` is its look.
class TeamPower : public Component
{
public:
    /// Of the pilots, their support, the ZURs and the weapons.
    void Show(std::array<int, 4> const& parts);

private:
    Ref<Text> total;
    std::vector<Ref<Text>> values;
    int shown = 0;

    FIELDS(TeamPower, total, values)
};

}
