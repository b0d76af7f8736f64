// What a full battlefield costs without drawing: 54 units that make way for each other, notice each other and play their states.
#include "platform/Frame.h"
#include "platform/content/Animator.h"
#include "platform/content/ContentFile.h"
#include "platform/world/Collider.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/Navigation.h"
#include "platform/world/NavigationAgent.h"

#include <benchmark/benchmark.h>

using namespace platform;
using glm::vec3;

namespace {

// Two benchmarks work on objects scattered by one arithmetic pattern instead of by chance, so each
// run meets the same scene. Crowd builds a Battlefield, then moves one unit and runs one frame in
// each iteration. FindRegion builds a scene of its own with colliders alone and times nothing but
// the query.
constexpr int Units = 54;

struct Battlefield
{
    Battlefield()
    {
        tree->Wake();
        tree->Add("Field").Add<NavigationField>();
        for (int i = 0; i < Units; ++i)
            AddUnit(i);
    }

    // The factors 37 and 53 share no divisor with 200, so a place comes back only after 200
    // numbers, and both coordinates stay between -100 and 99. Number 4 gives 148 - 100 = 48 and
    // 212 % 200 - 100 = -88.
    static vec3 Spot(int i) { return {float(i * 37 % 200 - 100), 0, float(i * 53 % 200 - 100)}; }

    void AddUnit(int i)
    {
        bool const isZur = i < 4;
        auto& unit = tree->Add(isZur ? "Unit" : "Alien");
        unit.tag = isZur ? "Player" : "Enemy";
        unit.transform.localPosition = Spot(i);
        unit.Add<ModelInstance>().SetModel(Model::Load(ContentPath(isZur ? "world/models/zur_1000.tree" : "world/models/Alien_T.tree")));
        unit.Add<Animator>().Play("Walk");
        unit.Add<Collider>().region = Region::Capsule(3, 12, {0, 6, 0});
        // A second collider on a child: a trigger much wider than the body, so that units notice
        // each other before they touch.
        auto& sight = unit.AddChild("Sight").Add<Collider>();
        sight.isTrigger = true;
        sight.region = Region::Circle(20);
        unit.Add<NavigationAgent>().radius = 3;
        units.push_back(&unit);
    }

    Own<SceneTree> tree = Make<SceneTree>("Battlefield");
    // Borrowed from the tree, which owns the objects; valid only while it lives.
    std::vector<SceneObject*> units;
};

void Crowd(benchmark::State& state)
{
    Battlefield field;
    int frame = 0;
    auto const begin = std::chrono::steady_clock::now();
    for (auto _ : state)
    {
        // The units take turns to jump, so the crowd can't settle into a state of rest. Unit 0 is
        // moved again in frame 54, to (98, -38).
        auto& unit = *field.units[size_t(frame) % field.units.size()];
        unit.transform.localPosition = Battlefield::Spot(frame++);
        GetFrame().Run(1 / 60.0);
    }
    auto const time = std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - begin);
    state.counters["microseconds"] = time.count() / double(state.iterations());
}

void FindRegion(benchmark::State& state)
{
    auto tree = Make<SceneTree>("Objects");
    tree->Wake();
    for (int i = 0; i < 200; ++i)
    {
        auto& object = tree->Add("Object");
        object.tag = "Enemy";
        object.transform.localPosition = Battlefield::Spot(i);
        object.Add<Collider>().region = Region::Capsule(3, 12, {0, 6, 0});
    }
    // No frame runs in this benchmark, so this is called by hand, once the last object is in
    // place.
    UpdateTriggers();
    auto const region = Region::Fan(40, -60, 60);
    for (auto _ : state)
        benchmark::DoNotOptimize(FindTouched(region, glm::mat4(1), {.tag = "Enemy"}));
    state.counters["found"] = double(FindTouched(region, glm::mat4(1), {.tag = "Enemy"}).size());
}

}

BENCHMARK(Crowd)->Unit(benchmark::kMicrosecond)->Iterations(5000);
BENCHMARK(FindRegion)->Unit(benchmark::kMicrosecond);
