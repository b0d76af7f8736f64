// The weapons that the player has marked to be recycled.
#pragma once

#include "data/runtime/Weapon.h"

namespace ziz {

class RecycledWeapons
{
public:
    bool Has(int64_t id) const { return std::ranges::count(ids, id) > 0; }
    /// False if it is marked already, or if there are as many as the server takes at once.
    bool Add(int64_t id);
    void Remove(int64_t id) { std::erase(ids, id); }
    void Clear() { ids.clear(); }

    std::vector<int64_t> const& Ids() const { return ids; }
    int Worth() const;

private:
    std::vector<int64_t> ids;
};

/// Without a question: it isn't protected, and nobody carries it.
bool IsFree(data::rt::Weapon const& weapon);
/// It isn't protected either, and the ZUR that carries it may give it away.
bool MayBeTakenOff(data::rt::Weapon const& weapon);
/// Says why it must stay. What a ZUR carries is taken off if the player wants that.
Task<bool> MakeFree(int64_t weaponId);

}
