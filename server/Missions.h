// Counts what the player does towards his missions.
#pragma once

#include "server/PlayerData.h"

namespace server {

/// The `missionKind` of the mission table.
enum class Deed
{
    LogIn = 1, WinQuest, WinStage, PilotLevel, Draw, Recycle, Follow, Expedition, WinEventQuest,
    RaiseSkill, BreakLimit, ArmZur, BuildZur, FormSquad, ReadStory, Trade
};

/// `param` is the stage or event where the deed has one.
void Count(PlayerData& player, Deed deed, int times = 1, int param = 0);
/// Where the highest value counts.
void Reach(PlayerData& player, Deed deed, int value);

/// What the device tells of a mission counts only where no deed does.
void Believe(UserMission& mission, int achieved);

/// Every mission that is open to him gets a record: the game shows no others. What he did before counts.
void PrepareMissions(PlayerData& player);

}
