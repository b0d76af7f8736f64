// Where suspended tasks wait. A task that waits for an event or a moment costs nothing until it comes.
#pragma once

#include "Common.h"
#include "platform/Cancel.h"

namespace platform {

/// The places in a frame where tasks go on.
enum class Step { Update, Routine, EndOfFrame, Count };

/// One wait of one task. It lives in the task's frame.
class Waiter : public Cancellable, public ListNode<class WaitChain>, public ListNode<class EveryWaitChain>
{
public:
    using Place = ListNode<WaitChain>;

    /// Suspends, unless the task or the program is to end: then it goes on at once and `CheckCancelled` throws.
    template <class Promise>
    bool Suspend(std::coroutine_handle<Promise> handle, CancelToken const& token)
    {
        auto& promise = handle.promise();
        if (promise.IsCancelRequested() || token.IsCancelled() || !Register())
            return !(cancelled = true);
        task = handle;
        waitingOn = &promise.waitingOn;
        *waitingOn = this;
        token.Add(*this);
        return true;
    }

    /// Goes on now.
    void Wake();
    /// Goes on at the next update step, by an exception.
    void Cancel() override;
    void CheckCancelled() const;

protected:
    ~Waiter() = default;

private:
    bool Register();

    std::coroutine_handle<> task;
    Cancellable** waitingOn = nullptr;
    bool cancelled = false;
};

class Scheduler
{
public:
    static Scheduler& Get();

    /// Resumes what waits for this step.
    void Run(Step step);
    /// Moves the clocks of timed waits, in seconds.
    void Advance(double scaled, double unscaled);
    /// Cancels every wait; later ones end at once.
    void Shutdown();
    /// Undoes Shutdown, for the next test in one process.
    void Reopen() { closed = false; }

    /// Runs something at the next update step. From any thread.
    void Post(std::function<void()> action);

    enum Clock { Scaled, Unscaled, ClockCount };

private:
    friend class Waiter;
    friend class FrameWait;
    friend class TimeWait;
    friend class UntilWait;

    void RunPosted();
    void RunQueue(ListNode<WaitChain>& queue);
    void RunTimers();
    void RunConditions(ListNode<WaitChain>& asked);

    bool closed = false;
    ListNode<EveryWaitChain> everyWait;
    ListNode<WaitChain> steps[size_t(Step::Count)];
    ListNode<WaitChain> cancelled;
    ListNode<WaitChain> conditions;
    std::multimap<double, class TimeWait*> timers[ClockCount];
    double now[ClockCount] = {};
};

}
