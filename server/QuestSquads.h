// Who goes on a quest: the player's squads, and a unit that another player lends.
#pragma once

#include "server/Operation.h"
#include "server/QuestStages.h"
#include "server/Squads.h"

namespace server {

/// Another player's unit fights along in the running quest, and counts as one that was used today. Asking for the same again changes nothing.
void Borrow(Player& player, int64_t lender, int64_t pilotId, int64_t zurId);

/// Whether a stage takes these squads, as the game asks, too.
bool MayGo(PlayerData const& player, QuestStage const& stage, std::span<data::rt::Squad const> squads);
/// Refuses those of the running quest if its stage doesn't take them. Without a map only the first one goes.
void CheckSquads(PlayerData const& player, QuestStage const& stage);

}
