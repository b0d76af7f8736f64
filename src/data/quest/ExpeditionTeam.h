// Finds pilots for an expedition by itself.
#pragma once

#include "data/quest/ExpeditionData.h"

#include <set>

namespace data::rt {

constexpr size_t ExpeditionTeamSize = 4;

/// What it costs now.
int FuelFor(Master::ExpeditionRecord const& expedition);

/// The pilots who are away.
std::set<int64_t> Travellers();

/// Those who are away already can't go. Who helps with what is asked goes first, then the humblest. Empty if too few can go.
std::vector<std::shared_ptr<Character>> FindExpeditionTeam(Expedition const& expedition);

}
