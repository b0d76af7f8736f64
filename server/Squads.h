// Who fights in a squad, by the rules that the game has too.
#pragma once

#include "data/quest/BestSquad.h"
#include "server/PlayerData.h"

namespace server {

/// The places with a pilot and a ZUR. One may be left out, because a borrowed unit takes it.
Records<UserOrganize> UnitsOfSquad(PlayerData const& player, int organizeNumber, int withoutUnit = 0);
std::vector<int64_t> PilotsOf(Records<UserOrganize> const& units);
std::vector<int64_t> SupportersOf(Records<UserOrganize> const& units);

/// The same as units, in their places. Don't ask them for their weapons: the game looks for these among what its player has.
data::rt::Squad SquadOf(PlayerData const& player, int organizeNumber);
/// The unit that the running quest has borrowed.
data::rt::Unit Borrowed(RunningQuest const& quest);

std::array<int64_t, 4> PilotsOf(UserExpedition const& expedition);
/// Whether the pilot is on an expedition.
bool IsAway(PlayerData const& player, int64_t pilot);

}
