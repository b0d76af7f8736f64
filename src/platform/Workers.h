// Threads that share what there is to do.
#pragma once

#include "Common.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace platform {

/// They come as they are needed. A crowded machine may refuse more: then fewer do the work, or whoever adds it.
class Workers
{
public:
    explicit Workers(size_t most) : most(most) {}
    Workers(Workers const&) = delete;
    /// Waits until all is done.
    ~Workers();

    void Add(std::function<void()> work);

    /// Waits until they have nothing to do, but at most so long.
    void Wait(int milliseconds);

private:
    void Hire();
    void Work();

    size_t const most;
    std::mutex mutex;
    std::condition_variable wake, idle;
    std::deque<std::function<void()>> queue;
    size_t open = 0;                    ///< waiting or being done
    bool isEnding = false;
    std::vector<std::jthread> threads;
};

/// The same for those behind OnWorker.
void WaitForWorkers(int milliseconds);

}
