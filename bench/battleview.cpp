// How fast a battle is drawn: 4 ZUR against 50 aliens with effects, as the player sees it.
#include "devkit/world/SampleBattle.h"
#include "platform/Program.h"

#include <benchmark/benchmark.h>

using namespace ziz;
using namespace ziz::devkit;

namespace {

void BattleView(benchmark::State& state, bool isAbove)
{
    Program program({.size = {1218, 562}, .offscreen = true});
    AddSampleBattle(SceneTree::Persistent().Add("Battle"), "desert");
    LookAtBattle(SceneTree::Persistent().Add("Camera").Add<Camera>(), isAbove);
    auto const draw = [&] {
        program.RunFrame(1 / 600.0, {});     // slowly, so that all effects still play at the end
        program.GetWindow().Present();
    };
    for (int i = 0; i < 5; ++i)
        draw();

    auto const begin = std::chrono::steady_clock::now();
    for (auto _ : state)
        draw();
    auto const time = std::chrono::duration<double>(std::chrono::steady_clock::now() - begin);
    state.counters["frames_a_second"] = double(state.iterations()) / time.count();
    SceneTree::EndPersistent();
}

}

BENCHMARK_CAPTURE(BattleView, Behind, false)->Unit(benchmark::kMillisecond)->Iterations(100);
BENCHMARK_CAPTURE(BattleView, Above, true)->Unit(benchmark::kMillisecond)->Iterations(100);
