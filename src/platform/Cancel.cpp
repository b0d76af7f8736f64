#include "platform/Cancel.h"

namespace platform {

struct CancelToken::State
{
    struct Link final : Cancellable
    {
        explicit Link(State& child) : child(child) {}
        void Cancel() override { child.Cancel(); }
        State& child;
    };

    void Cancel()
    {
        if (std::exchange(cancelled, true))
            return;
        while (auto* first = waiting.First())
        {
            first->Unlink();
            static_cast<Cancellable*>(first)->Cancel();
        }
    }

    bool cancelled = false;
    ListNode<CancelChain> waiting;
    std::vector<std::unique_ptr<Link>> parents;
};

bool CancelToken::IsCancelled() const
{
    return state && state->cancelled;
}

void CancelToken::ThrowIfCancelled() const
{
    if (IsCancelled())
        throw Cancelled();
}

void CancelToken::Add(Cancellable& waiting) const
{
    if (IsCancelled())
        waiting.Cancel();
    else if (state)
        state->waiting.PushBack(waiting);
}

CancelSource::CancelSource() : token(std::make_shared<CancelToken::State>()) {}

CancelSource::CancelSource(std::initializer_list<CancelToken> parents) : CancelSource()
{
    for (auto const& parent : parents)
    {
        auto& links = token.state->parents;
        parent.Add(*links.emplace_back(std::make_unique<CancelToken::State::Link>(*token.state)));
    }
}

void CancelSource::Cancel()
{
    // Whoever is told may drop the source.
    auto state = token.state;
    state->Cancel();
}

}
