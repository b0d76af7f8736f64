#include "platform/Wait.h"

#include "platform/Workers.h"

namespace platform {

TimeWait Seconds(double seconds, CancelToken token)
{
    return {Scheduler::Scaled, seconds, std::move(token)};
}

TimeWait RealSeconds(double seconds, CancelToken token)
{
    return {Scheduler::Unscaled, seconds, std::move(token)};
}

namespace {

Task<> Watch(Task<> task, std::shared_ptr<size_t> open, Completion<> ended)
{
    try
    {
        co_await task;
    }
    catch (...)
    {
        ended.Fail(std::current_exception());
    }
    if (--*open == 0)
        ended.Set();
}

}

Task<> All(std::vector<Task<>> tasks)
{
    if (tasks.empty())
        co_return;

    auto open = std::make_shared<size_t>(tasks.size());
    Completion<> ended;
    for (auto& task : tasks)
        Watch(std::move(task), open, ended).Forget();
    co_await ended;
}

static Workers& GetWorkers()
{
    static Workers workers(std::clamp(std::thread::hardware_concurrency(), 2u, 8u));
    return workers;
}

void RunOnWorker(std::function<void()> work)
{
    GetWorkers().Add(std::move(work));
}

void WaitForWorkers(int milliseconds)
{
    GetWorkers().Wait(milliseconds);
}

}
