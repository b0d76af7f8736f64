// A frame with one task that goes on in each, and many that wait for something else.
#include "platform/Event.h"
#include "platform/Frame.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace {

Task<> GoOnEachFrame()
{
    for (;;)
        co_await NextFrame();
}

Task<> WaitLong() { co_await Seconds(1e9); }

void Frames(benchmark::State& state)
{
    Scheduler::Get().Reopen();
    Event<> never;
    GoOnEachFrame().Forget();
    for (int64_t i = 0; i < state.range(0); ++i)
        i % 2 ? WaitLong().Forget() : never.Next().Forget();
    for (auto _ : state)
        GetFrame().Run(1.0 / 60);
    Scheduler::Get().Shutdown();
}
BENCHMARK(Frames)->Arg(0)->Arg(10'000);

}
