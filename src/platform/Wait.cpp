#include "platform/Wait.h"

#include "platform/Workers.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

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

class Workers
{
public:
    Workers()
    {
        for (unsigned i = 0; i < std::clamp(std::thread::hardware_concurrency(), 2u, 8u); ++i)
            threads.emplace_back([this](std::stop_token stop) { Work(stop); });
    }

    ~Workers()
    {
        for (auto& thread : threads)
            thread.request_stop();
        wake.notify_all();
    }

    void Add(std::function<void()> work)
    {
        {
            std::lock_guard lock(mutex);
            queue.push_back(std::move(work));
            ++open;
        }
        wake.notify_one();
    }

    void Wait(int milliseconds)
    {
        std::unique_lock lock(mutex);
        idle.wait_for(lock, std::chrono::milliseconds(milliseconds), [this] { return open == 0; });
    }

private:
    void Work(std::stop_token stop)
    {
        for (std::unique_lock lock(mutex); wake.wait(lock, stop, [this] { return !queue.empty(); });)
        {
            auto work = std::move(queue.front());
            queue.pop_front();
            lock.unlock();
            work();
            work = {};
            lock.lock();
            if (--open == 0)
                idle.notify_all();
        }
    }

    std::mutex mutex;
    std::condition_variable_any wake, idle;
    size_t open = 0;    ///< waiting or being done
    std::deque<std::function<void()>> queue;
    std::vector<std::jthread> threads;
};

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
    static Workers workers;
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
