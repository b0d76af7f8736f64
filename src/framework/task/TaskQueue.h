// Runs tasks in the order they were added, no more than so many at once.
#pragma once

#include "platform/Wait.h"

#include <deque>

namespace Modules {

class TaskQueue
{
public:
    explicit TaskQueue(size_t maxParallel) : maxParallel(maxParallel) {}

    /// Starts when its turn comes. The returned task ends, or fails, with the work.
    Task<> Add(std::function<Task<>()> work, CancelToken token = {})
    {
        struct Turn
        {
            TaskQueue& queue;
            ~Turn() { --queue.running, queue.StartNext(); }
        };

        Completion<> turn;
        waiting.push_back(turn);
        StartNext();
        try
        {
            co_await turn.Result(token);
        }
        catch (...)
        {
            bool wasGivenItsTurn = std::erase_if(waiting, [&](auto const& one) { return one.IsSame(turn); }) == 0;
            if (wasGivenItsTurn)
                Turn{*this};
            throw;
        }
        Turn taken{*this};
        co_await work();
    }

private:
    void StartNext()
    {
        while (running < maxParallel && !waiting.empty())
        {
            ++running;
            auto next = std::move(waiting.front());
            waiting.pop_front();
            next.Set();
        }
    }

    size_t maxParallel;
    size_t running = 0;
    std::deque<Completion<>> waiting;
};

}
