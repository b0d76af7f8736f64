// A squad while it is edited: who stands in its four places, and what the player can do with them.
#pragma once

#include "data/quest/BestSquad.h"

namespace ziz {

ENUM(OrganizeItem, Character, Support, ZUR, Weapon, MaxNum)

/// One place of a squad: ids of the player's records, 0 for none.
struct LocalOrg
{
    int64_t characterId = 0;
    int64_t supportId = 0;
    int64_t zurId = 0;
    int64_t weaponId = 0;      ///< what the ZUR carries
    bool isMercenary = false;  ///< another player lends this unit: the ids are those of his records

    bool IsEmpty() const { return characterId == 0 && zurId == 0; }
    int64_t& Held(OrganizeItem item);

    bool operator==(LocalOrg const&) const = default;
};

using LocalOrgs = std::array<LocalOrg, data::rt::Group::Size>;

/// As the player has saved it, with the unit that he borrows for it.
LocalOrgs SavedSquad(int groupNumber);
LocalOrgs LocalOrgsOf(data::rt::Squad const& units);
data::rt::Squad UnitsOf(LocalOrgs const& places);
LocalOrg LocalOrgOf(data::rt::Unit const& unit);

/// Puts a pilot, a support pilot or a ZUR into a place. Who serves in another one changes places with whom he replaces; who
/// stands there already leaves it. A borrowed unit goes as a whole.
void Put(LocalOrgs& places, int place, OrganizeItem item, int64_t id);
/// Another player's unit takes the place. A squad has no more than one of these.
void Borrow(LocalOrgs& places, int place, data::rt::Unit const& lent);
/// Whether this pilot supports one in another place, and so can't fight himself.
bool SupportsAnother(LocalOrgs const& places, int place, int64_t characterId);

void ExchangeUnit(LocalOrgs& places, int one, int other);
/// The pilots stay. A borrowed unit is never split: with one, whole units change places.
void ExchangeZurWeapon(LocalOrgs& places, int one, int other);

/// What the ZURs carry now, after a list has changed it. ZURs that the player no longer has leave.
void Refresh(LocalOrgs& places);

}
