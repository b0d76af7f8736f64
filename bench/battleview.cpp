// How fast a battle is drawn: 4 ZUR against 50 aliens with effects, as the player sees it. And what its HUD costs in a real fight.
#include "battle/Duel.h"
#include "battle/hud/HudView.h"
#include "devkit/world/SampleBattle.h"
#include "devkit/world/SampleFight.h"
#include "framework/store/LocalDataModel.h"
#include "master/MasterDefinition.h"
#include "master/TextTables.h"
#include "platform/Program.h"
#include "platform/ui/Canvas.h"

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
    auto const worked = std::clock();
    for (auto _ : state)
        draw();
    auto const time = std::chrono::duration<double>(std::chrono::steady_clock::now() - begin);
    state.counters["frames_a_second"] = double(state.iterations()) / time.count();
    // What others do on this machine hardly changes it: the work of all cores for a frame.
    state.counters["work_milliseconds"] = 1000.0 * double(std::clock() - worked) / CLOCKS_PER_SEC / double(state.iterations());
    SceneTree::EndPersistent();
}

/// Fifty enemies who keep coming, and a squad that never falls.
Battle::BattleSetup Swarm()
{
    static auto const spawner = [] {
        auto row = *Master::BattleSpawnerMaster::GetByEncountTableId(1011).at(0);
        row.refSpawnerIndexes.clear();
        row.radius = 100;
        row.durationMin = row.durationMax = 10'000;
        row.intervalMin = row.intervalMax = 1;
        row.countMin = row.countMax = 50;
        return row;
    }();
    auto setup = Battle::SampleSetup(1011, 20);
    setup.stage.timeLimit = 0;
    setup.spawners = {&spawner};
    for (auto& unit : setup.squad)
        unit.maxHp = unit.currentHp = unit.baseHp = 1'000'000'000;
    setup.isAutoMove = setup.isAutoSkill = true;
    return setup;
}

/// With the field, or only what is in front of it. The HUD's own cost is the CPU time of the third less that of the last.
void Fight(benchmark::State& state, bool isFieldDrawn, bool hasHud)
{
    static auto const tables = Master::NewMasters();
    static auto const faults = Master::ReadTextTables(tables, "content/master");
    LocalDataModel::SetCurrentUserAccount(std::string(32, '0'));

    Program program({.size = {1218, 562}, .offscreen = true});
    auto& fight = SceneTree::Persistent().Add("World").Add<SampleFight>();
    fight.Start(Swarm());
    auto& screen = SceneTree::Persistent().Add("Screen");
    screen.Add<Canvas>();
    auto const step = [&] { program.RunFrame(1 / 30.0, {}); };
    while (!fight.Battle().conditions.IsGameEnter())
        step();
    if (hasHud)
        Battle::ShowHud(fight.Battle(), screen);
    for (int i = 0; i < 600; ++i)
        program.RunFrame(1 / 30.0, {}, false);
    if (!isFieldDrawn)
        for (auto* camera : fight.Object().GetAllInChildren<Camera>(true))
            camera->Object().SetActive(false);   // the battle switches the cameras themselves

    auto const begin = std::chrono::steady_clock::now();
    for (auto _ : state)
    {
        step();
        program.GetWindow().Present();
    }
    auto const time = std::chrono::duration<double>(std::chrono::steady_clock::now() - begin);
    state.counters["frames_a_second"] = double(state.iterations()) / time.count();
    SceneTree::EndPersistent();
}

}

BENCHMARK_CAPTURE(BattleView, Behind, false)->Unit(benchmark::kMillisecond)->Iterations(100);
BENCHMARK_CAPTURE(BattleView, Above, true)->Unit(benchmark::kMillisecond)->Iterations(100);
BENCHMARK_CAPTURE(Fight, WithHud, true, true)->Unit(benchmark::kMillisecond)->Iterations(300);
BENCHMARK_CAPTURE(Fight, WithoutHud, true, false)->Unit(benchmark::kMillisecond)->Iterations(300);
BENCHMARK_CAPTURE(Fight, HudAlone, false, true)->Unit(benchmark::kMillisecond)->Iterations(2000);
BENCHMARK_CAPTURE(Fight, EmptyScreen, false, false)->Unit(benchmark::kMillisecond)->Iterations(2000);
