#include "battle/enemies/EnemySide.h"

namespace ziz::Battle {

int EnemySide::TotalSpawnCount() const
{
    int count = 0;
    for (auto const& spawner : Spawners())
        count += spawner.plannedCount;
    return count;
}

int EnemySide::TotalDieCount() const
{
    int count = 0;
    for (auto const& spawner : Spawners())
        count += spawner.dieCount;
    return count;
}

}
