// Remembers what was worked out from master rows until any of them changes:
//
//     static Memo<int, Rows> memo;
//     return memo.Get(stageId, [](int id) { return FindEnemies(id); });
#pragma once

#include "master/TableBase.h"
#include "utility/Sequences.h"

namespace ziz::Master {

/// Main thread only.
template <class Key, class Value>
class Memo
{
public:
    template <std::invocable<Key const&> Make>
    Value const& Get(Key const& key, Make make)
    {
        if (std::exchange(generation, TableBase::Generation()) != TableBase::Generation())
            values.clear();
        return GetOrAdd(values, key, make);
    }

    void Remove(Key const& key) { values.erase(key); }

private:
    uint64_t generation = 0;
    std::unordered_map<Key, Value> values;
};

}
