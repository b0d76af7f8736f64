#include "platform/Event.h"
#include "platform/Workers.h"

#include <gtest/gtest.h>

using namespace platform;

namespace {

struct TaskTest : testing::Test
{
    TaskTest()
    {
        Scheduler::Get().Reopen();
        onUnobservedFailure = [this](std::exception_ptr error) {
            try { std::rethrow_exception(error); }
            catch (std::exception const& known) { failures.push_back(known.what()); }
        };
    }
    ~TaskTest() override { Scheduler::Get().Shutdown(); }

    void Frame(double seconds = 1.0 / 60)
    {
        Scheduler::Get().Advance(seconds, seconds);
        Scheduler::Get().Run(Step::Update);
        Scheduler::Get().Run(Step::Routine);
        Scheduler::Get().Run(Step::EndOfFrame);
    }

    std::vector<std::string> failures;
    std::string story;
};

struct Worker : Managed
{
    explicit Worker(std::string& story) : story(story) {}
    ~Worker() override { story += "~"; }
    void OnRelease() override { story += "released "; }

    Task<int> Work()
    {
        co_await NextFrame();
        story += "worked ";
        co_return value;
    }

    std::string& story;
    int value = 42;
};

Task<int> Double(Task<int> task) { co_return 2 * co_await task; }

Task<> Fail()
{
    co_await NextFrame();
    throw std::runtime_error("broken");
}

}

TEST_F(TaskTest, AnObjectsMemoryOutlivesItWhileItsTaskRuns)
{
    auto worker = Make<Worker>(story);
    Ref<Worker> ref = worker;
    auto result = Double(worker->Work());
    worker = nullptr;
    EXPECT_FALSE(ref);
    EXPECT_THROW(ref->Work().Forget(), std::runtime_error);
    EXPECT_EQ(story, "released ");

    Frame();
    EXPECT_EQ(story, "released worked ~");
    EXPECT_TRUE(result.IsDone());
}

TEST_F(TaskTest, FailuresReachWhoAwaitsOrElseTheSink)
{
    auto awaits = [](std::string& story) -> Task<> {
        try { co_await Fail(); }
        catch (std::runtime_error const&) { story += "caught"; }
    };
    awaits(story).Forget();
    Fail().Forget();
    Frame();
    EXPECT_EQ(story, "caught");
    EXPECT_EQ(failures, std::vector<std::string>{"broken"});

    All({Fail(), Until([] { return false; }).await_ready() ? Task<>() : Fail()}).Forget();
    Frame();
    EXPECT_EQ(failures.size(), 2u);
}

TEST_F(TaskTest, CancellingReachesTheInnermostWait)
{
    auto inner = [](std::string& story) -> Task<> {
        struct Bye { std::string& story; ~Bye() { story += "cleaned "; } } bye{story};
        co_await Seconds(100);
        story += "never";
    };
    auto outer = [&](std::string& story) mutable -> Task<> {
        co_await inner(story);
        story += "never";
    };
    auto first = outer(story);
    first.Cancel();
    EXPECT_EQ(story, "");
    Frame();
    EXPECT_EQ(story, "cleaned ");
    EXPECT_TRUE(first.IsDone());

    // A shared task goes on when one of those who wait for it is cancelled.
    auto shared = inner(story);
    auto waits = [](Task<> task) -> Task<> { co_await task; };
    auto impatient = waits(shared);
    impatient.Cancel();
    Frame();
    EXPECT_TRUE(impatient.IsDone());
    EXPECT_FALSE(shared.IsDone());

    auto owner = Make<Worker>(story);
    auto bound = outer(story);
    bound.EndWith(owner->Token());
    owner = nullptr;
    Frame();
    EXPECT_TRUE(bound.IsDone());
    EXPECT_TRUE(failures.empty());
}

TEST_F(TaskTest, ARunningTaskThatCancelsItselfEndsItsStepFirst)
{
    Task<> self;
    auto run = [&]() mutable -> Task<> {
        co_await NextFrame(Step::Routine);
        self.Cancel();
        story += "step ends";
        co_await NextFrame(Step::Routine);
        story += "never";
    };
    self = run();
    Frame();
    Frame();
    EXPECT_EQ(story, "step ends");
    EXPECT_TRUE(self.IsDone());
}

TEST_F(TaskTest, TimedWaitsFollowTheirClock)
{
    auto wait = [&](auto make, std::string name) mutable -> Task<> {
        co_await make();
        story += name;
    };
    wait([] { return RealSeconds(1); }, "real ").Forget();
    wait([] { return Seconds(1); }, "scaled ").Forget();
    Scheduler::Get().Advance(0, 5);
    Scheduler::Get().Run(Step::Update);
    EXPECT_EQ(story, "real ");
    Frame(1);
    EXPECT_EQ(story, "real scaled ");
}

TEST_F(TaskTest, WorkOnAnotherThreadComesBackToTheMainThread)
{
    auto sum = OnWorker([] { return 20 + 22; });
    auto broken = OnWorker([]() -> int { throw std::runtime_error("worker"); });
    auto doubled = Double(sum);
    for (int i = 0; i < 1000 && !(doubled.IsDone() && broken.IsDone()); ++i)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Frame();
    }
    EXPECT_TRUE(doubled.IsDone());
    broken = {};
    EXPECT_EQ(failures, std::vector<std::string>{"worker"});
}

TEST(Workers, DoAllTheirWorkHoweverManyThereAre)
{
    for (size_t const most : {0, 1, 4})
    {
        std::atomic<int> done = 0;
        {
            Workers workers(most);
            for (int i = 0; i < 100; ++i)
                workers.Add([&] { ++done; });
        }
        EXPECT_EQ(done, 100) << most;
    }
}

TEST_F(TaskTest, EventsTellThoseWhoStillListen)
{
    Event<int> event;
    auto owner = Make<Worker>(story);
    int sum = 0;
    event.Subscribe(*owner, [&](int value) { sum += value; });
    Subscription second, third;
    second = event.Subscribe([&](int value) {
        sum += 10 * value;
        third.End();
        event.Subscribe(*owner, [&](int late) { sum += 1000 * late; });
    });
    third = event.Subscribe([&](int) { sum = -1; });
    event.Send(1);
    EXPECT_EQ(sum, 11);

    auto next = event.Next();
    owner = nullptr;
    second.End();
    event.Send(5);
    EXPECT_EQ(sum, 11);
    EXPECT_TRUE(next.IsDone());
    EXPECT_FALSE(event.HasSubscribers());
}

TEST_F(TaskTest, ShutdownEndsAChainOfWaits)
{
    Completion<int> never;
    auto inner = [&]() mutable -> Task<int> { co_return co_await never; };
    auto middle = [&]() mutable -> Task<bool> { co_return co_await inner() == 0; };
    auto outer = [&]() mutable -> Task<> {
        bool ok = co_await middle();
        ADD_FAILURE() << "went on with " << ok;
    };
    auto running = outer();
    Frame();
    Scheduler::Get().Shutdown();
    EXPECT_TRUE(running.IsDone());
}
