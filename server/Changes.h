#pragma once

#include "api/ChangedRecords.h"
#include "server/PlayerData.h"

namespace server {

/// What is new or different in the second.
void FindChanges(PlayerData const& before, PlayerData const& after, ChangedRecords& changes);

}
