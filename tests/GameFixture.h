// Frames, tasks and the managers of the game for a test. Everything ends with it.
#pragma once

#include "platform/Frame.h"
#include "platform/Http.h"
#include "platform/SceneObject.h"
#include "platform/Workers.h"
#include "utility/Singleton.h"

#include <gtest/gtest.h>

namespace ziz {

struct GameFixture : testing::Test
{
    GameFixture() { Scheduler::Get().Reopen(); }
    ~GameFixture() override
    {
        Scheduler::Get().Shutdown();
        EndSingletons();
        for (auto const& root : std::vector(SceneTree::Persistent().Roots()))
            root->DestroyNow();
    }

    static void Run(int frames = 3)
    {
        while (frames-- > 0)
            GetFrame().Run(1.0 / 60);
    }

    static void Wait(double seconds) { Run(int(std::ceil(seconds * 60))); }

    /// Answers of the network and of workers come in meanwhile.
    static void RunUntil(std::function<bool()> const& condition)
    {
        for (int frame = 0; frame < 3000 && !condition(); ++frame)
        {
            WaitForTransfers(5);
            WaitForWorkers(5);
            Run(1);
        }
        ASSERT_TRUE(condition());
    }

    /// What a task gives, once it is done.
    template <class T>
    static T Await(Task<T> task)
    {
        RunUntil([&] { return task.IsDone(); });
        std::optional<T> result;
        [](Task<T> task, std::optional<T>& result) -> Task<> { result = co_await task; }(std::move(task), result).Forget();
        return std::move(result).value();
    }
};

}
