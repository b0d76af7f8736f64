#include "platform/Task.h"

namespace platform {

std::function<void(std::exception_ptr)> onUnobservedFailure = [](std::exception_ptr error) {
    LogException(error, "a task failed");
};

void PromiseBase::Cancel()
{
    cancelRequested = true;
    if (waitingOn)
        waitingOn->Cancel();
}

std::coroutine_handle<> PromiseBase::Finish()
{
    done = true;
    static_cast<Cancellable*>(this)->Unlink();

    // Who waits may drop the last handle, so nothing of this object is used after the first one goes on.
    ListNode<WaitChain> waiting;
    waiting.Append(awaiting);
    keep.Drop();
    if (--holders == 0)
        self.destroy();
    while (auto* first = waiting.First())
        static_cast<Waiter*>(first)->Wake();
    return std::noop_coroutine();
}

PromiseBase::~PromiseBase()
{
    if (!error || observed)
        return;
    try
    {
        std::rethrow_exception(error);
    }
    catch (Cancelled const&)
    {
    }
    catch (...)
    {
        onUnobservedFailure(error);
    }
}

}
