// What a task can wait for: co_await NextFrame(), Seconds(2), Until([&] { return ready; }), All(tasks), OnWorker(work).
#pragma once

#include "platform/Task.h"

namespace platform {

class FrameWait final : public Waiter
{
public:
    FrameWait(Step step, CancelToken token) : step(step), token(std::move(token)) {}
    bool await_ready() const { return false; }

    template <class P>
    bool await_suspend(std::coroutine_handle<P> handle)
    {
        if (!Suspend(handle, token))
            return false;
        Scheduler::Get().steps[size_t(step)].PushBack(*this);
        return true;
    }

    void await_resume() const { CheckCancelled(); }

private:
    Step step;
    CancelToken token;
};

class TimeWait final : public Waiter
{
public:
    TimeWait(Scheduler::Clock clock, double seconds, CancelToken token) : clock(clock), seconds(seconds), token(std::move(token)) {}
    TimeWait(TimeWait const&) = delete;
    ~TimeWait() { LeaveTimers(); }

    bool await_ready() const { return false; }

    template <class P>
    bool await_suspend(std::coroutine_handle<P> handle)
    {
        if (!Suspend(handle, token))
            return false;
        auto& scheduler = Scheduler::Get();
        place = scheduler.timers[clock].emplace(scheduler.now[clock] + std::max(seconds, 0.0), this);
        return true;
    }

    void await_resume() const { CheckCancelled(); }

    void Cancel() override
    {
        LeaveTimers();
        Waiter::Cancel();
    }

    void LeaveTimers()
    {
        if (place)
            Scheduler::Get().timers[clock].erase(*std::exchange(place, std::nullopt));
    }

private:
    Scheduler::Clock clock;
    double seconds;
    CancelToken token;
    std::optional<std::multimap<double, TimeWait*>::iterator> place;
};

class UntilWait final : public Waiter
{
public:
    UntilWait(std::function<bool()> condition, CancelToken token) : condition(std::move(condition)), token(std::move(token)) {}
    bool await_ready() const { return condition(); }

    template <class P>
    bool await_suspend(std::coroutine_handle<P> handle)
    {
        if (!Suspend(handle, token))
            return false;
        Scheduler::Get().conditions.PushBack(*this);
        return true;
    }

    void await_resume() const
    {
        CheckCancelled();
        if (error)
            std::rethrow_exception(error);
    }

    /// An error of the condition belongs to the task that waits for it.
    bool Holds()
    {
        try
        {
            return condition();
        }
        catch (...)
        {
            error = std::current_exception();
            return true;
        }
    }

private:
    std::function<bool()> condition;
    CancelToken token;
    std::exception_ptr error;
};

/// Goes on at the next frame's update step, or at another step of it.
inline FrameWait NextFrame(CancelToken token = {}) { return {Step::Update, std::move(token)}; }
inline FrameWait NextFrame(Step step, CancelToken token = {}) { return {step, std::move(token)}; }

/// Seconds of game time: they stand still at time scale 0.
TimeWait Seconds(double seconds, CancelToken token = {});
TimeWait RealSeconds(double seconds, CancelToken token = {});

/// Asked at once, then once each frame.
inline UntilWait Until(std::function<bool()> condition, CancelToken token = {}) { return {std::move(condition), std::move(token)}; }

/// A result that somebody gives later: what turns a callback into something to await.
template <class T = void>
class Completion
{
    using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

    struct State
    {
        std::optional<Value> value;
        std::exception_ptr error;
        ListNode<WaitChain> waiting;
    };

    class Wait final : public Waiter
    {
    public:
        Wait(std::shared_ptr<State> state, CancelToken token) : state(std::move(state)), token(std::move(token)) {}
        bool await_ready() const { return state->value || state->error; }

        template <class P>
        bool await_suspend(std::coroutine_handle<P> handle)
        {
            if (!Suspend(handle, token))
                return false;
            state->waiting.PushBack(*this);
            return true;
        }

        T await_resume() const
        {
            CheckCancelled();
            if (state->error)
                std::rethrow_exception(state->error);
            if constexpr (!std::is_void_v<T>)
                return *state->value;
        }

    private:
        std::shared_ptr<State> state;
        CancelToken token;
    };

public:
    bool IsSet() const { return state->value || state->error; }
    bool IsSame(Completion const& other) const { return state == other.state; }

    /// The first result counts; later ones are ignored.
    void Set(Value value = {}) const
    {
        if (IsSet())
            return;
        state->value = std::move(value);
        WakeAll();
    }

    void Fail(std::exception_ptr error) const
    {
        if (IsSet())
            return;
        state->error = std::move(error);
        WakeAll();
    }

    Wait Result(CancelToken token = {}) const { return {state, std::move(token)}; }
    Wait operator co_await() const { return Result(); }

private:
    void WakeAll() const
    {
        ListNode<WaitChain> waiting;
        waiting.Append(state->waiting);
        while (auto* first = waiting.First())
            static_cast<Waiter*>(first)->Wake();
    }

    std::shared_ptr<State> state = std::make_shared<State>();
};

/// Ends when all have ended, or with the first failure.
Task<> All(std::vector<Task<>> tasks);

void RunOnWorker(std::function<void()> work);

/// Runs `work` on a worker thread; the task goes on in the main thread at an update step.
/// The work must not touch anything that belongs to the main thread.
template <class Work, class R = std::invoke_result_t<Work>>
Task<R> OnWorker(Work work, CancelToken token = {})
{
    Completion<R> done;
    RunOnWorker([done, work = std::move(work)]() mutable {
        std::function<void()> answer;
        try
        {
            if constexpr (std::is_void_v<R>)
                work(), answer = [done] { done.Set(); };
            else
                answer = [done, result = std::make_shared<R>(work())] { done.Set(std::move(*result)); };
        }
        catch (...)
        {
            answer = [done, error = std::current_exception()] { done.Fail(error); };
        }
        Scheduler::Get().Post(std::move(answer));
    });
    co_return co_await done.Result(std::move(token));
}

}
