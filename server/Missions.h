// Counts what the player does towards his missions.
#pragma once

#include "server/PlayerData.h"

namespace server {

/// The `missionKind` of the mission table.
enum class Deed { LogIn = 1, WinQuest, WinStage, PilotLevel, Draw, Recycle, Follow, Expedition, WinEventQuest };

/// `param` is the stage or event where the deed has one.
void Count(PlayerData& player, Deed deed, int times = 1, int param = 0);
/// Where the highest value counts.
void Reach(PlayerData& player, Deed deed, int value);

/// Every mission has a record: the game shows no others.
void PrepareMissions(PlayerData& player);

}
