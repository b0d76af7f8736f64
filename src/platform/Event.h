// Event<T…> tells everyone who subscribed. Nothing is kept for those who come later.
#pragma once

#include "platform/Wait.h"

namespace platform {

/// Ends its subscription when it ends itself.
class Subscription
{
public:
    Subscription() = default;
    explicit Subscription(std::weak_ptr<bool> active) : active(std::move(active)) {}
    Subscription(Subscription&& other) noexcept : active(std::exchange(other.active, {})) {}
    Subscription& operator=(Subscription&& other) noexcept
    {
        std::swap(active, other.active);
        return *this;
    }
    ~Subscription() { End(); }

    void End()
    {
        if (auto flag = std::exchange(active, {}).lock())
            *flag = false;
    }

private:
    std::weak_ptr<bool> active;
};

template <class... Args>
class Event
{
public:
    using Handler = std::function<void(Args const&...)>;

    Event() = default;
    Event(Event const&) = delete;
    Event& operator=(Event const&) = delete;

    /// Until the owner ends.
    template <class F>
    void Subscribe(Managed& owner, F handler) { Add(std::move(handler), owner.GetLife()); }

    /// Until the returned subscription ends.
    template <class F>
    [[nodiscard]] Subscription Subscribe(F handler) { return Subscription(Add(std::move(handler), nullptr)); }

    /// Calls those who are subscribed now; who leaves meanwhile is not called any more. An error of one is logged.
    void Send(Args const&... args) const
    {
        if (!state)
            return;
        auto list = state;  // a handler may end this event
        Sweep sweep(*list);
        for (size_t i = 0, count = list->size(); i < count; ++i)
        {
            auto entry = (*list)[i];
            if (!entry->IsActive())
                continue;
            try
            {
                entry->handler(args...);
            }
            catch (...)
            {
                LogException(std::current_exception(), "an event's handler");
            }
        }
    }

    /// The values sent next.
    Task<std::tuple<Args...>> Next(CancelToken token = {})
    {
        Completion<std::tuple<Args...>> sent;
        auto subscription = Subscribe([sent](Args const&... args) { sent.Set(std::tuple<Args...>(args...)); });
        co_return co_await sent.Result(std::move(token));
    }

    bool HasSubscribers() const
    {
        return state && std::ranges::any_of(*state, [](auto const& entry) { return entry->IsActive(); });
    }

    void Clear()
    {
        if (state)
            for (auto const& entry : *state)
                *entry->active = false;
    }

private:
    struct Entry
    {
        Entry(Handler handler, Life* owner) : handler(std::move(handler)), owner(owner) { AddRef(owner); }
        ~Entry() { DropRef(owner); }
        bool IsActive() const { return *active && (!owner || owner->alive); }

        Handler handler;
        Life* owner;
        std::shared_ptr<bool> active = std::make_shared<bool>(true);
    };

    struct List : std::vector<std::shared_ptr<Entry>>
    {
        int sending = 0;
    };

    /// Drops ended subscriptions once nobody walks the list.
    struct Sweep
    {
        explicit Sweep(List& list) : list(list) { ++list.sending; }
        ~Sweep()
        {
            if (--list.sending == 0)
                std::erase_if(list, [](auto const& entry) { return !entry->IsActive(); });
        }
        List& list;
    };

    std::weak_ptr<bool> Add(Handler handler, Life* owner)
    {
        if (!state)
            state = std::make_shared<List>();
        return state->emplace_back(std::make_shared<Entry>(std::move(handler), owner))->active;
    }

    std::shared_ptr<List> state;
};

}
