// What a busy screen costs: 2,000 pictures and 500 texts, 20 of which change in each frame.
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Sprite.h"
#include "platform/graphics/TextLayout.h"
#include "platform/graphics/Window.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace {

// Fills a draw list with the same crowded picture over and over, while a few labels get new text.
// BusyScreen holds the icons and the laid out labels between frames, so an unchanged label costs
// only its placing and drawing. BusyFrame hands it the renderer's list, and either stops there or
// also paints and presents.
constexpr int Pictures = 2000, Texts = 500, Changes = 20;

Sprite MakeIcon(int shade)
{
    Bitmap picture({48, 48});
    std::ranges::fill(picture.pixels, uint8_t(shade));
    return Sprite(std::make_shared<Texture>(std::move(picture)));
}

struct BusyScreen
{
    BusyScreen()
    {
        // Fifty textures with values from 55 to 251, which still fits a byte.
        for (int i = 0; i < 50; ++i)
            icons.push_back(MakeIcon(55 + i * 4));
    }

    void Draw(DrawList& list, int frame)
    {
        for (int i = 0; i < Pictures; ++i)
            list.Draw(icons[size_t(i) % icons.size()], Rect::At({i % 50 * 25, i / 50 * 17}, {24, 16}));

        for (int i = 0; i < Texts; ++i)
        {
            // Every 25th label, one place further down in each frame: in frame 1 these are 24, 49
            // and so on to 499, which makes 20. Frame 0 fills all of them.
            bool const changes = (i + frame) % (Texts / Changes) == 0;
            if (changes || frame == 0)
                labels[i].SetText(fmt::format("装備 No.{} を強化する <color=red>{}</color>", i, frame % 1000), {.size = 16});
            labels[i].Place({250, 20});
            list.Draw(labels[i], {i % 5 * 250, 720 - i / 5 * 7}, White);
        }
    }

    std::vector<Sprite> icons;
    std::vector<TextLayout> labels = std::vector<TextLayout>(Texts);
};

/// Collecting the frame, and with it what the driver does: without a graphics card the processor paints every pixel.
void BusyFrame(benchmark::State& state, bool isPainted)
{
    Window window({.size = {1280, 720}, .offscreen = true});
    Renderer renderer;
    BusyScreen screen;
    int frame = 0;
    for (auto _ : state)
    {
        screen.Draw(renderer.Begin(window.Size()), frame++);
        if (!isPainted)
            continue;
        renderer.End();
        window.Present();
    }

    // Without painting this is the only End, and it comes after the timed loop, so its work isn't
    // measured.
    auto const figures = renderer.End();
    state.counters["draw calls"] = figures.drawCalls;
    state.counters["quads"] = figures.quads;
}

}

BENCHMARK_CAPTURE(BusyFrame, Collected, false)->Unit(benchmark::kMillisecond)->Iterations(1000);
BENCHMARK_CAPTURE(BusyFrame, Painted, true)->Unit(benchmark::kMillisecond)->Iterations(200);
