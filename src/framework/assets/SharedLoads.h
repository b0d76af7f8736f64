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

    /// The keys of all that somebody holds, and how many do.
    std::vector<std::pair<Key, int>> Held() const
    {
        std::vector<std::pair<Key, int>> held;
        for (auto const& [key, entry] : entries)
            if (!entry.held.expired())
                held.emplace_back(key, int(entry.held.use_count()));
        return held;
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
