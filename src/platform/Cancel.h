// Cancelling what waits: a source tells its tokens, and whoever waits with one of them stops waiting.
#pragma once

#include "Common.h"
#include "platform/List.h"

namespace platform {

/// Ends a task quietly when what it waited for will not come.
struct Cancelled : std::exception
{
    char const* what() const noexcept override { return "cancelled"; }
};

class Cancellable : public ListNode<class CancelChain>
{
public:
    virtual void Cancel() = 0;

protected:
    ~Cancellable() = default;
};

class CancelToken
{
public:
    /// A token that is never cancelled.
    CancelToken() = default;

    bool IsCancelled() const;
    void ThrowIfCancelled() const;

    /// Calls `waiting.Cancel()` once when the source is cancelled, unless it ended before.
    void Add(Cancellable& waiting) const;

private:
    friend class CancelSource;
    struct State;
    explicit CancelToken(std::shared_ptr<State> state) : state(std::move(state)) {}

    std::shared_ptr<State> state;
};

class CancelSource
{
public:
    CancelSource();
    /// Is cancelled with any of these too.
    explicit CancelSource(std::initializer_list<CancelToken> parents);

    void Cancel();
    bool IsCancelled() const { return token.IsCancelled(); }
    CancelToken const& Token() const { return token; }

private:
    CancelToken token;
};

}
