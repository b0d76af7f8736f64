#include "framework/ObjectPool.h"
#include "framework/application/ApplicationEvents.h"
#include "framework/application/ApplicationLogHandler.h"
#include "framework/application/BlockInput.h"
#include "framework/application/DeepLinks.h"
#include "framework/task/FunctionFrameLimiter.h"
#include "framework/task/TaskQueue.h"
#include "platform/Frame.h"

#include <gtest/gtest.h>

using namespace Modules;
using namespace Extensions;

namespace {

struct ApplicationTest : testing::Test
{
    ApplicationTest() { Scheduler::Get().Reopen(); }
    ~ApplicationTest() override
    {
        Scheduler::Get().Shutdown();
        EndSingletons();
    }
};

struct Number : Component
{
};

}

TEST_F(ApplicationTest, InputIsFreeWhenTheLastBlockEndsOrAnErrorIsLogged)
{
    std::vector<bool> changes;
    auto subscription = BlockInputManager::Instance().onUpdateStatus.Subscribe([&](bool blocked) { changes.push_back(blocked); });
    {
        BlockInput first;
        BlockInput second = std::move(first);
        BlockInput third;
        second.Dispose();
    }
    EXPECT_EQ(changes, (std::vector{true, false}));

    BlockInput forgotten;
    LogException(std::make_exception_ptr(std::runtime_error("expected by the test")));
    EXPECT_FALSE(BlockInputManager::Instance().IsBlocking());
    forgotten.Dispose();
    EXPECT_EQ(changes.size(), 4u);
}

TEST_F(ApplicationTest, AListenerToErrorsMayFailItself)
{
    int heard = 0;
    auto& handler = ApplicationLogHandler::Instance();
    handler.onReceivedException.Subscribe(handler, [&](LogInfo const&) {
        ++heard;
        throw std::runtime_error("expected by the test");
    });
    LogException(std::make_exception_ptr(std::runtime_error("expected by the test")));
    EXPECT_EQ(heard, 1);
}

TEST_F(ApplicationTest, FocusSuspendsAndResumes)
{
    int suspends = 0;
    double away = -1;
    auto& events = ApplicationEventHandler::Instance();
    events.onSuspend.Subscribe(events, [&] { ++suspends; });
    events.onResume.Subscribe(events, [&](double seconds) { away = seconds; });
    for (auto kind : {InputKind::FocusGained, InputKind::FocusLost, InputKind::FocusLost, InputKind::FocusGained})
        GetFrame().input.push_back({.kind = kind});
    GetFrame().Run(0.01);
    EXPECT_EQ(suspends, 1);
    EXPECT_GE(away, 0);
}

TEST_F(ApplicationTest, ASecondStartGivesItsLinkToTheFirst)
{
    EXPECT_FALSE(DeepLinks::HandOver("brivane1://twitter/auth")) << "nobody listens";
    std::vector<std::string> links;
    auto subscription = DeepLinks::Instance().onActivated.Subscribe([&](std::string const& link) { links.push_back(link); });
    for (auto const* link : {"brivane1://twitter/auth?oauth_token=1", "https://example.com", "brivane1://signin"})
        EXPECT_TRUE(DeepLinks::HandOver(link));
    for (int frame = 0; frame < 4; ++frame)
        GetFrame().Run(0.01);
    EXPECT_EQ(links, (std::vector<std::string>{"brivane1://twitter/auth?oauth_token=1", "brivane1://signin"}));
}

TEST_F(ApplicationTest, AQueueKeepsOrderAndItsLimitThoughSomeFail)
{
    std::string story;
    TaskQueue queue(2);
    std::vector<Task<>> tasks;
    auto work = [&](char name) mutable -> Task<> {
        story += name;
        co_await NextFrame();
        if (name == 'a')
            throw Cancelled();
    };
    for (char name : {'a', 'b', 'c', 'd'})
        tasks.push_back(queue.Add([&, name] { return work(name); }));
    EXPECT_EQ(story, "ab");
    tasks[2].Cancel();
    GetFrame().Run(0.01);
    GetFrame().Run(0.01);
    EXPECT_EQ(story, "abd");
}

TEST_F(ApplicationTest, ALimiterSpreadsALoopOverFrames)
{
    int done = 0;
    auto loop = [&]() mutable -> Task<> {
        FunctionFrameLimiter limiter(3);
        for (; done < 8; ++done)
            co_await limiter.Wait(1);
    };
    GetFrame().Run(0.01);
    auto running = loop();
    EXPECT_EQ(done, 3);
    GetFrame().Run(0.01);
    EXPECT_EQ(done, 6);
    GetFrame().Run(0.01);
    EXPECT_TRUE(running.IsDone());
}

TEST_F(ApplicationTest, APoolHandsOutWhatCameBack)
{
    auto tree = Make<SceneTree>("test");
    tree->Wake();
    auto& root = tree->Add("root");
    auto& original = root.AddChild("number");
    original.Add<Number>();

    ObjectPool<Number> pool(root, original, "numbers");
    auto& first = pool.Get(&root);
    pool.Release(first);
    pool.Release(first);
    EXPECT_EQ(pool.Count(), 1u);
    EXPECT_FALSE(first.Object().IsActive());
    EXPECT_EQ(&pool.Get(), &first);
    pool.Resize(3);
    EXPECT_EQ(pool.Count(), 3u);
}
