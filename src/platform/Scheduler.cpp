#include "platform/Scheduler.h"

#include "platform/Wait.h"

#include <mutex>

namespace platform {

namespace {

std::mutex postedMutex;
std::vector<std::function<void()>> posted;

}

bool Waiter::Register()
{
    auto& scheduler = Scheduler::Get();
    if (scheduler.closed)
        return false;
    scheduler.everyWait.PushBack(*this);
    return true;
}

void Waiter::Wake()
{
    ListNode<WaitChain>::Unlink();
    ListNode<EveryWaitChain>::Unlink();
    ListNode<CancelChain>::Unlink();
    *waitingOn = nullptr;
    task.resume();
}

void Waiter::Cancel()
{
    cancelled = true;
    Scheduler::Get().cancelled.PushBack(*this);
}

void Waiter::CheckCancelled() const
{
    if (cancelled)
        throw Cancelled();
}

Scheduler& Scheduler::Get()
{
    static Scheduler scheduler;
    return scheduler;
}

void Scheduler::Run(Step step)
{
    if (step != Step::Update)
        return RunQueue(steps[size_t(step)]);

    // Whoever begins to wait in this step has just asked his condition.
    ListNode<WaitChain> asked;
    asked.Append(conditions);
    RunPosted();
    RunQueue(cancelled);
    RunQueue(steps[size_t(step)]);
    RunTimers();
    RunConditions(asked);
}

void Scheduler::Advance(double scaled, double unscaled)
{
    now[Scaled] += scaled;
    now[Unscaled] += unscaled;
}

void Scheduler::Shutdown()
{
    closed = true;
    while (auto* first = everyWait.First())
    {
        auto* waiter = static_cast<Waiter*>(first);
        waiter->ListNode<EveryWaitChain>::Unlink();
        waiter->Waiter::Cancel();
        RunQueue(cancelled);
    }
}

void Scheduler::Post(std::function<void()> action)
{
    std::lock_guard lock(postedMutex);
    posted.push_back(std::move(action));
}

void Scheduler::RunPosted()
{
    std::vector<std::function<void()>> actions;
    {
        std::lock_guard lock(postedMutex);
        actions.swap(posted);
    }
    for (auto const& action : actions)
        action();
}

void Scheduler::RunQueue(ListNode<WaitChain>& queue)
{
    // What begins to wait meanwhile waits for the next time.
    ListNode<WaitChain> ready;
    ready.Append(queue);
    while (auto* first = ready.First())
        static_cast<Waiter*>(first)->Wake();
}

void Scheduler::RunTimers()
{
    for (size_t clock = 0; clock < ClockCount; ++clock)
    {
        ListNode<WaitChain> ready;
        for (auto& waiting = timers[clock]; !waiting.empty() && waiting.begin()->first <= now[clock];)
        {
            auto* wait = waiting.begin()->second;
            wait->LeaveTimers();
            ready.PushBack(*wait);
        }
        RunQueue(ready);
    }
}

void Scheduler::RunConditions(ListNode<WaitChain>& asked)
{
    while (auto* first = asked.First())
    {
        auto* wait = static_cast<UntilWait*>(static_cast<Waiter*>(first));
        if (wait->Holds())
            wait->Wake();
        else
            conditions.PushBack(*first);
    }
}

}
