// How many frames of 16 ms are lost while 200 icons are loaded that are on disk.
#include "framework/assets/ExternalResources.h"
#include "platform/Program.h"
#include "platform/ui/Canvas.h"

#include <benchmark/benchmark.h>

#include <thread>

using namespace Modules;

namespace {

// Shows a grid of icons in an offscreen program and watches how long the frames take until the
// last one is loaded. Load starts from fresh resources in each iteration, asks for all icons at
// once and then runs frames at the wanted pace, sleeping through what is left of each. RunFrame
// measures real time, although the program is told that 16 ms pass however long the frame took.
constexpr int count = 200, columns = 20;
constexpr double wanted = 0.016;

using Clock = std::chrono::steady_clock;

double RunFrame(Program& program)
{
    auto const start = Clock::now();
    program.RunFrame(wanted, {});
    return std::chrono::duration<double>(Clock::now() - start).count();
}

std::vector<std::string> Icons(std::filesystem::path const& assets)
{
    std::vector<std::string> icons;
    for (auto folder : {"Items", "SkillIcon", "Character/IconM", "Character/IconS", "Character/IconSupport", "ZUR/IconM", "ZUR/IconS", "Arms/IconS", "Icon",
                        "Common/RarityIcon"})
        for (auto const& entry : std::filesystem::recursive_directory_iterator(assets / "Contents" / folder))
            if (entry.is_regular_file())
                icons.push_back(std::filesystem::relative(entry.path(), assets).generic_string());
    // Cuts the list at 200 but never pads it with empty paths when there are fewer. The order of a
    // directory walk isn't fixed, so neither is the choice of icons.
    icons.resize(std::min(icons.size(), size_t(count)));
    return icons;
}

void Load(benchmark::State& state)
{
    // Found from the executable, so the working directory doesn't matter.
    auto const programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    auto const icons = Icons(programs / "assets");
    double lost = 0, longest = 0, frames = 0;
    for (auto _ : state)
    {
        Program program({.size = {1280, 720}, .offscreen = true});
        ExternalResources::Instance().UsePackedFolder(programs.parent_path() / "content/assets");
        ExternalResources::Instance().UpdateManifest().Forget();
        auto& canvas = SceneTree::Persistent().Add("icons");
        canvas.Add<Canvas>();
        // Nobody awaits the manifest update, so these frames give it time and stay out of the
        // figures.
        for (int i = 0; i < 30; ++i)
            RunFrame(program);

        std::vector<Task<>> loads;
        for (int i = 0; i < int(icons.size()); ++i)
        {
            auto& image = canvas.AddChild("icon").Add<Image>();
            image.rect.SetSize({60, 60});
            // Icon 25 is in column 5 of row 1, at (-290, -238).
            image.rect.SetAnchoredPosition({float(i % columns) * 62 - 600, float(i / columns) * 62 - 300});
            loads.push_back(ExternalResources::Show(image, icons[size_t(i)]));
        }
        // The count of frames runs on over the iterations, so its condition forces a frame only in
        // the first.
        while (!std::ranges::all_of(loads, &Task<>::IsDone) || frames < 1)
        {
            double const seconds = RunFrame(program);
            // A frame of 10 ms loses none, one of 40 ms loses 2.
            lost += std::floor(seconds / wanted);
            longest = std::max(longest, seconds);
            ++frames;
            std::this_thread::sleep_for(std::chrono::duration<double>(std::max(0.0, wanted - seconds)));
        }
        // One frame more, for work that the last finished icons leave behind. It counts as lost or
        // longest, but not among the frames.
        double const last = RunFrame(program);
        lost += std::floor(last / wanted);
        longest = std::max(longest, last);
        // The tasks go before the images they were given, and the resources last, so that the next
        // iteration has to load anew.
        loads.clear();
        SceneTree::EndPersistent();
        ExternalResources::ReleaseInstance();
    }
    state.counters["lostFrames"] = benchmark::Counter(lost, benchmark::Counter::kAvgIterations);
    state.counters["longestMilliseconds"] = longest * 1000;
    state.counters["frames"] = benchmark::Counter(frames, benchmark::Counter::kAvgIterations);
}

}

BENCHMARK(Load)->Iterations(5)->Unit(benchmark::kMillisecond);
