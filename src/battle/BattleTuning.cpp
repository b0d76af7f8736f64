#include "battle/BattleTuning.h"

namespace ziz::Battle {

int GetPriority(int weight)
{
    return weight >= 100 ? 2 : std::clamp(98 - weight, 3, 98);
}

}
