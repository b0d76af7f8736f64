#include "platform/Workers.h"

#include <system_error>

namespace platform {

Workers::~Workers()
{
    {
        std::scoped_lock lock(mutex);
        isEnding = true;
    }
    wake.notify_all();
}

void Workers::Add(std::function<void()> work)
{
    std::unique_lock lock(mutex);
    if (open >= threads.size() && threads.size() < most)
        Hire();
    if (threads.empty())
    {
        lock.unlock();
        return work();
    }
    queue.push_back(std::move(work));
    ++open;
    lock.unlock();
    wake.notify_one();
}

void Workers::Hire()
try
{
    threads.emplace_back([this] { Work(); });
}
catch (std::system_error const&)
{
}

void Workers::Wait(int milliseconds)
{
    std::unique_lock lock(mutex);
    idle.wait_for(lock, std::chrono::milliseconds(milliseconds), [this] { return open == 0; });
}

void Workers::Work()
{
    std::unique_lock lock(mutex);
    while (true)
    {
        wake.wait(lock, [this] { return isEnding || !queue.empty(); });
        if (queue.empty())
            return;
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

}
