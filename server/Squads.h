// Who fights in a squad, and what that costs.
#pragma once

#include "server/PlayerData.h"

namespace server {

/// The places with a pilot and a ZUR. One may be left out, because a borrowed unit takes it.
Records<UserOrganize> UnitsOfSquad(PlayerData const& player, int organizeNumber, int withoutUnit = 0);
std::vector<int64_t> PilotsOf(Records<UserOrganize> const& units);
std::vector<int64_t> SupportersOf(Records<UserOrganize> const& units);

/// What one battle costs them.
int StaminaOf(PlayerData const& player, Records<UserOrganize> const& units);

/// Who borrows a unit that its owner doesn't have, or has no more, pays for the one that he lends now.
int StaminaOfUnit(PlayerData const& owner, int64_t pilotId, int64_t zurId);

}
