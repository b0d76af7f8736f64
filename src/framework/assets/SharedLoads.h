// Loads each thing once for all who want it. It goes with the last one who holds it.
#pragma once

#include "platform/Task.h"

namespace Modules {

template <class Key, class T>
class SharedLoads
{
public:
    using Pointer = std::shared_ptr<T const>;

    /// `load` starts only if nobody holds it and none is on its way. The owner must outlive the task.
    template <class Load>
    Task<Pointer> Get(Key key, Load load)
    {
        auto& entry = entries[std::move(key)];
        if (auto held = entry.held.lock())
            co_return held;

        if (entry.loading.IsDone())
            entry.loading = load();
        auto loading = entry.loading;
        auto loaded = co_await loading;
        entry = {.held = loaded};
        co_return loaded;
    }

    /// The keys of all that somebody holds.
    std::vector<Key> Held() const
    {
        std::vector<Key> keys;
        for (auto const& [key, entry] : entries)
            if (!entry.held.expired())
                keys.push_back(key);
        return keys;
    }

private:
    struct Entry
    {
        std::weak_ptr<T const> held;
        Task<Pointer> loading;
    };

    std::map<Key, Entry> entries;
};

}
