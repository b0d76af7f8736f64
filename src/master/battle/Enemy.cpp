#include "master/battle/Enemy.h"

namespace ziz::Master {

int EnemyRecord::AtLevel(int level, int min, int max) const
{
    if (levelMax == 0)
        return min;

    int64_t steps = std::max(int64_t(level) - 1, int64_t(0));
    // The widest range times the highest level is just under 2^63.
    int64_t value = min + steps * (int64_t(max) - min) / levelMax;
    return int(std::clamp<int64_t>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

EnemyMaster::Record const* EnemyMaster::GetByName(std::string_view name)
{
    return First([&](Record const& enemy) { return enemy.Name() == name; });
}

}
