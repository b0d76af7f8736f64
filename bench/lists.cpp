// What it costs to scroll through 10,000 rows: all of a frame but the painting, a row or more of them new in each.
#include "platform/Frame.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Window.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/list/RecyclingList.h"

#include <benchmark/benchmark.h>

#include <ctime>

using namespace ziz;

namespace {

// Scrolls a long list at high speed and times the frame on this thread's processor clock.
// RecyclingList gets the rows and a cell type, and WeaponCell fills its widgets from whichever
// Weapon it is asked to show. Scroll runs a frame into the renderer's list, and reports that time
// to the benchmark itself instead of letting it measure.
struct Weapon
{
    std::string name;
    int level;
};

class WeaponCell : public ListCell<Weapon>
{
public:
    // There is nothing to wait for, so co_return only satisfies the signature. The gauge takes a
    // share of 1: level 37 fills 0.37 of it.
    Task<> Show(Weapon const& weapon) override
    {
        name->SetText(weapon.name);
        level->SetText(fmt::format("Lv.{}", weapon.level));
        gauge->SetFillAmount(float(weapon.level) / 100);
        co_return;
    }

private:
    Ref<Image> icon, gauge;
    Ref<Text> name, level;
    Ref<Button> choose;

    FIELDS(WeaponCell, icon, gauge, name, level, choose)
};

/// Of this thread alone, so that other programs don't count.
double UsedSeconds()
{
    timespec used{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &used);
    return double(used.tv_sec) + double(used.tv_nsec) * 1e-9;
}

void Scroll(benchmark::State& state)
{
    Window window({.size = {1280, 720}, .offscreen = true});
    Renderer renderer;
    auto tree = Make<SceneTree>("bench");
    auto& root = tree->Add("Canvas");
    root.Add<Canvas>();
    auto& list = root.AddChild("weapons").Add<RecyclingList>();
    list.rect.FillParent();
    tree->Wake();

    std::vector<Weapon> weapons;
    for (int i = 0; i < 10'000; ++i)
        weapons.push_back({fmt::format("強襲用ライフル {}", i), i % 100});
    // One row after the other, or five side by side, by the argument of the benchmark.
    list.lanes = int(state.range(0));
    list.SetCells<WeaponCell>("bench/Weapon");
    list.SetRows(std::move(weapons));

    double seconds = 0;
    int frame = 0;
    for (auto _ : state)
    {
        // Set anew in each frame, so that the scrolling never runs down. It turns round every 200
        // frames, which leads back over the same rows: frames 0 to 199 go one way, 200 to 399 the
        // other.
        list.SetVelocity({0, frame++ / 200 % 2 ? -12'000 : 12'000});
        auto& drawn = renderer.Begin(window.Size());
        // The clock runs around the frame alone; Begin before it and the painting in End after it
        // don't count.
        double const start = UsedSeconds();
        GetFrame().Run(1.0 / 60, &drawn);
        double const used = UsedSeconds() - start;
        // UseManualTime at the registration relies on this being called in every iteration.
        state.SetIterationTime(used);
        seconds += used;
        renderer.End();
    }
    state.counters["milliseconds"] = benchmark::Counter(seconds * 1000, benchmark::Counter::kAvgIterations);
    state.counters["cells"] = double(list.Cells().size());
}

}

BENCHMARK(Scroll)->Arg(1)->Arg(5)->Unit(benchmark::kMillisecond)->Iterations(1000)->UseManualTime();
