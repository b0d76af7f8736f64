#include "scenes/organize/TeamPower.h"

#include "app/motion/Motion.h"

#include <numeric>

namespace ziz {

CONTENT_COMPONENT(TeamPower)

void TeamPower::Show(std::array<int, 4> const& parts)
{
    for (size_t i = 0; i < values.size(); ++i)
        values[i]->SetText(fmt::to_string(parts.at(i)));
    int const sum = std::accumulate(parts.begin(), parts.end(), 0);
    Motion::Count(*total, std::exchange(shown, sum), sum);
}

}
