// What the user interface costs in a frame: 2,000 widgets that are seen at once, 20 of which change.
#include "platform/Frame.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Window.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/Look.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace {

constexpr int Cells = 400, WidgetsInCell = 5, Changes = 20;

/// Cells as in a list of weapons: a frame to press, a picture, a name, a level, a gauge.
struct BusyScreen
{
    BusyScreen()
    {
        auto& root = tree->Add("Canvas");
        root.Add<Canvas>();
        auto& grid = root.AddChild("Grid").Add<GridLayoutGroup>();
        grid.rect.FillParent();
        grid.cellSize = {115, 53};
        grid.spacing = {4, 2};
        for (int i = 0; i < Cells; ++i)
            AddCell(grid.Object(), i);
        tree->Wake();
    }

    void AddCell(SceneObject& grid, int number)
    {
        auto& cell = Look::AddImage(grid, fmt::format("Cell {}", number), Look::RoundedBox(), Look::Groove);
        cell.Object().Add<Button>();
        Look::AddImage(cell.Object(), "Icon", Look::Disc(), White).rect.SetOffsets({4, 4}, {-70, -8});
        auto& name = Look::AddLabel(cell.Object(), "強襲用ライフル");
        name.SetFontSize(14);
        name.rect.SetOffsets({40, 20}, {0, 0});
        levels.push_back(&Look::AddLabel(cell.Object(), "Lv.1"));
        levels.back()->SetFontSize(14);
        levels.back()->rect.SetOffsets({40, 4}, {0, -24});
        Look::AddImage(cell.Object(), "Gauge", nullptr, Look::Accent).rect.SetOffsets({4, 2}, {-4, -48});
    }

    void Change(int frame)
    {
        for (int i = 0; i < Changes; ++i)
            levels[size_t(frame * Changes + i) % levels.size()]->SetText(fmt::format("Lv.{}", frame % 100));
    }

    Own<SceneTree> tree = Make<SceneTree>("bench");
    std::vector<Text*> levels;
};

/// Painting by the processor is left out of the figures, but it leaves nothing of ours in the caches. A graphics
/// chip would: without painting the figures come near to that.
void BusyFrame(benchmark::State& state, bool paints)
{
    Window window({.size = {1280, 720}, .offscreen = true});
    Renderer renderer;
    BusyScreen screen;
    FrameFigures figures;
    int frame = 0;
    for (auto _ : state)
    {
        screen.Change(frame++);
        GetFrame().Run(1.0 / 60, &renderer.Begin(window.Size()));
        if (!paints)
            continue;
        state.PauseTiming();
        figures = renderer.End();
        window.Present();
        state.ResumeTiming();
    }
    if (!paints)
        figures = renderer.End();
    state.counters["widgets"] = Cells * WidgetsInCell;
    state.counters["draw calls"] = figures.drawCalls;
    state.counters["quads"] = figures.quads;
}

}

BENCHMARK_CAPTURE(BusyFrame, Painted, true)->Unit(benchmark::kMillisecond)->Iterations(1000);
BENCHMARK_CAPTURE(BusyFrame, NotPainted, false)->Unit(benchmark::kMillisecond)->Iterations(1000);
