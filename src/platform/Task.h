// Task<T> is a coroutine that starts at once. Await it, keep it, or forget it: a failure that nobody
// observes reaches the log. While a member function runs as a task, its object's memory stays.
#pragma once

#include "platform/Log.h"
#include "platform/Managed.h"
#include "platform/Scheduler.h"

namespace platform {

/// Called with the failure of a task that nobody awaited. Writes to the log unless replaced.
extern std::function<void(std::exception_ptr)> onUnobservedFailure;

class PromiseBase : public Cancellable
{
public:
    PromiseBase() = default;
    template <class First, class... Rest>
    explicit PromiseBase(First& first, Rest&...) : keep(ManagedOf(&first))
    {
        static_assert(!HoldsCaptures<First>, "The captures of this lambda end before its task: give it parameters instead. "
                                             "Where the lambda is kept until the task is done, call it mutable.");
    }

    std::suspend_never initial_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }

    void Cancel() override;
    bool IsCancelRequested() const { return cancelRequested; }

    /// What the task waits for now, so that cancelling the task ends that wait.
    Cancellable* waitingOn = nullptr;

protected:
    template <class First>
    static constexpr bool HoldsCaptures = std::is_const_v<std::remove_reference_t<First>>
        && !std::is_empty_v<std::remove_reference_t<First>> && NameOfType<First>().find("<lambda(") != std::string_view::npos;

    ~PromiseBase();

    template <class T>
    static Managed const* ManagedOf(T* object)
    {
        if constexpr (std::is_convertible_v<T*, Managed const*>)
            return object;
        else
            return nullptr;
    }

    std::coroutine_handle<> Finish();

    friend struct FinalWait;
    template <class> friend class Task;
    template <class> friend class TaskWait;

    std::coroutine_handle<> self;
    Keep keep;
    ListNode<WaitChain> awaiting;
    std::exception_ptr error;
    uint32_t holders = 1;  // the running coroutine itself
    bool done = false;
    bool observed = false;
    bool cancelRequested = false;
};

template <class T>
class Promise;

template <class T>
class TaskWait;

template <class T = void>
class [[nodiscard]] Task
{
public:
    using promise_type = Promise<T>;

    Task() = default;
    Task(Task const& other) : promise(other.promise) { Hold(); }
    Task(Task&& other) noexcept : promise(std::exchange(other.promise, nullptr)) {}
    ~Task() { Drop(); }

    Task& operator=(Task other) noexcept
    {
        std::swap(promise, other.promise);
        return *this;
    }

    bool IsDone() const { return !promise || promise->done; }
    explicit operator bool() const { return promise != nullptr; }

    /// Ends the task at its present wait, or at the next one if it is running now.
    void Cancel() const
    {
        if (promise && !promise->done)
            promise->Cancel();
    }

    /// Ends the task with this token.
    Task const& EndWith(CancelToken const& token) const
    {
        if (promise && !promise->done)
            token.Add(*promise);
        return *this;
    }

    /// Lets the task go on by itself.
    void Forget() const {}

    TaskWait<T> operator co_await() const& { return TaskWait<T>(*this); }
    TaskWait<T> operator co_await() && { return TaskWait<T>(std::move(*this)); }

private:
    friend Promise<T>;
    friend TaskWait<T>;
    explicit Task(Promise<T>& promise) : promise(&promise) { Hold(); }

    void Hold()
    {
        if (promise)
            ++promise->holders;
    }

    void Drop()
    {
        if (promise && --promise->holders == 0)
            promise->self.destroy();
    }

    Promise<T>* promise = nullptr;
};

struct FinalWait
{
    bool await_ready() noexcept { return false; }
    template <class P>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<P> handle) noexcept { return handle.promise().Finish(); }
    void await_resume() noexcept {}
};

template <class T>
class Promise : public PromiseBase
{
public:
    using PromiseBase::PromiseBase;

    Task<T> get_return_object()
    {
        self = std::coroutine_handle<Promise>::from_promise(*this);
        return Task<T>(*this);
    }
    FinalWait final_suspend() noexcept { return {}; }

    template <class U = T>
    void return_value(U&& result) { value.emplace(std::forward<U>(result)); }

    std::optional<T> value;
};

template <>
class Promise<void> : public PromiseBase
{
public:
    using PromiseBase::PromiseBase;

    Task<void> get_return_object()
    {
        self = std::coroutine_handle<Promise>::from_promise(*this);
        return Task<void>(*this);
    }
    FinalWait final_suspend() noexcept { return {}; }
    void return_void() {}
};

template <class T>
class TaskWait final : public Waiter
{
public:
    explicit TaskWait(Task<T> task) : task(std::move(task)) {}

    bool await_ready() const { return task.IsDone(); }

    template <class P>
    bool await_suspend(std::coroutine_handle<P> handle)
    {
        if (!Suspend(handle, {}))
            return false;
        task.promise->awaiting.PushBack(*this);
        return true;
    }

    T await_resume()
    {
        CheckCancelled();
        if (!task.promise)
        {
            if constexpr (std::is_void_v<T>)
                return;
            throw std::logic_error("an empty task was awaited");
        }
        auto& promise = *task.promise;
        promise.observed = true;
        if (promise.error)
            std::rethrow_exception(promise.error);
        if constexpr (!std::is_void_v<T>)
        {
            // Only the last one who holds the result may take it away.
            if constexpr (!std::is_copy_constructible_v<T>)
                return std::move(*promise.value);
            else
                return promise.holders == 1 ? std::move(*promise.value) : *promise.value;
        }
    }

    /// A task that only this one waits for is cancelled itself, and its end ends the waiting.
    void Cancel() override
    {
        if (task.promise->holders == 2)
            task.promise->Cancel();
        else
            Waiter::Cancel();
    }

private:
    Task<T> task;
};

template <class T>
constexpr bool isTask = false;
template <class T>
constexpr bool isTask<Task<T>> = true;

/// Lets the task go on by itself, and tells why if it fails.
template <class T>
void Forget(Task<T> task, std::function<void(std::exception_ptr)> onFailure)
{
    [](Task<T> task, std::function<void(std::exception_ptr)> onFailure) -> Task<> {
        try
        {
            co_await task;
        }
        catch (Cancelled const&)
        {
        }
        catch (...)
        {
            onFailure(std::current_exception());
        }
    }(std::move(task), std::move(onFailure)).Forget();
}

}
