// How much faster than real time a battle of four units against fifty enemies runs on one core, without a window.
#include "battle/Duel.h"
#include "master/MasterDefinition.h"
#include "master/TextTables.h"

#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <new>

using namespace ziz;
using namespace ziz::Battle;

namespace {

// Steps a crowded duel and reports how fast battle time passes and in how many steps nothing is
// allocated. For the latter, the global operator new is replaced by one that counts, and the
// benchmark compares the count before and after a step. The masters have to be loaded before Crowd
// is called, since it takes its spawner from them.
std::atomic<int64_t> allocations = 0;

/// Fifty enemies at least, who keep coming and never win.
BattleSetup Crowd()
{
    // Static, because the setup keeps only a pointer to it. It is a changed copy, so the row in
    // the table stays as loaded.
    static auto const spawner = [] {
        auto row = *Master::BattleSpawnerMaster::GetByEncountTableId(1011).at(0);
        row.refSpawnerIndexes.clear();
        row.radius = 120;
        row.durationMin = row.durationMax = 10'000;
        row.intervalMin = row.intervalMax = 1;
        row.countMin = row.countMax = 50;
        return row;
    }();
    auto setup = BattleSetup::OfStage(1011);
    setup.stage.timeLimit = 0;
    setup.spawners = {&spawner};
    auto squad = FirstSquad(1, 1);
    for (auto& unit : squad)
    {
        // Must outlast the warm-up and every measured step, as neither loop checks whether the
        // battle is over.
        unit.maxHp = unit.currentHp = unit.baseHp = 1'000'000'000;
        unit.attack = 0;
    }
    setup.SetSquad(squad);
    return setup;
}

void FourAgainstFifty(benchmark::State& state)
{
    static auto const tables = Master::NewMasters();
    static auto const faults = Master::ReadTextTables(tables, "content/master");

    Duel duel(Crowd(), 7);
    // Fills the field before anything is measured. It ends only once 50 enemies stand at the same
    // time, so countMax must not fall below that.
    while (duel.Battle().enemies->Enemies().size() < 50)
        duel.Step();
    for (int frame = 0; frame < 600; ++frame)
        duel.Step();

    int64_t frames = 0, quietFrames = 0;
    for (auto _ : state)
    {
        int64_t const before = allocations;
        duel.Step();
        // A step counts as quiet only if the counter stands still; one allocation or ten make no
        // difference.
        quietFrames += allocations == before;
        ++frames;
    }
    state.counters["times_real_time"] = benchmark::Counter(double(frames) * Duel::FrameTime, benchmark::Counter::kIsRate);
    state.counters["frames_without_allocation"] = double(quietFrames) / double(frames);
}

}

// The default array and nothrow forms call this one, so they are counted too.
[[gnu::noinline]] void* operator new(size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}
// Both forms have to be replaced along with operator new, since the memory comes from malloc.
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

BENCHMARK(FourAgainstFifty)->Unit(benchmark::kMicrosecond);
