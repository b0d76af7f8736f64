#include "master/battle/Encounter.h"

#include "platform/Log.h"

#include <unordered_set>

namespace ziz::Master {

namespace {

using Spawners = std::unordered_map<int, BattleSpawnerRecord*>;

/// A wave that follows the last one at once would leave the time for waves as it is.
void LimitInterval(BattleSpawnerRecord& spawner)
{
    bool hasWaves = std::max(spawner.durationMin, spawner.durationMax) > 0;
    if (!hasWaves || std::min(spawner.intervalMin, spawner.intervalMax) > 0)
        return;

    LogError("BattleSpawnerData: spawner {} has no time between its waves. It is taken as 1 second.", spawner.id);
    spawner.intervalMin = std::max(spawner.intervalMin, 1);
    spawner.intervalMax = std::max(spawner.intervalMax, 1);
}

void DropUnknownReferences(BattleSpawnerRecord& spawner, Spawners const& all)
{
    std::erase_if(spawner.refSpawnerIndexes, [&](int id) {
        auto other = all.find(id);
        if (id <= 0 || (other != all.end() && other->second->encountTableId == spawner.encountTableId))
            return false;
        LogError("BattleSpawnerData: spawner {} waits for {}, which is not in its battle. It no longer does.", spawner.id, id);
        return true;
    });
}

/// Whether the spawner can only start after itself.
bool WaitsForItself(BattleSpawnerRecord const& spawner, Spawners const& all)
{
    std::unordered_set<int> seen;
    std::vector<BattleSpawnerRecord const*> waiting{&spawner};
    while (!waiting.empty())
    {
        auto const* next = waiting.back();
        waiting.pop_back();
        if (next->StartsByDetection())
            continue;
        for (int id : next->refSpawnerIndexes)
        {
            if (id == spawner.id)
                return true;
            if (id > 0 && seen.insert(id).second)
                waiting.push_back(all.at(id));
        }
    }
    return false;
}

}

void BattleSpawnerMaster::Prepare(std::vector<Record>& spawners)
{
    Spawners all;
    for (auto& spawner : spawners)
        all.emplace(spawner.id, &spawner);

    for (auto& spawner : spawners)
    {
        LimitInterval(spawner);
        DropUnknownReferences(spawner, all);
    }

    for (auto& spawner : spawners)
        if (WaitsForItself(spawner, all))
        {
            LogError("BattleSpawnerData: spawner {} waits for itself. It starts with the battle.", spawner.id);
            spawner.refSpawnerIndexes.clear();
        }
}

}
