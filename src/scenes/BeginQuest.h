// From the squads that OrganizeInfo sends out into a quest.
#pragma once

#include "master/Enums.h"
#include "platform/Task.h"

namespace ziz {

/// Begins it on the server, and leads to its map or, without one, into its battle. False if the server refuses, which the player is told.
Task<bool> BeginQuest(QuestType type, int stageId);

/// The same for the battle alone, of a quest that has no map.
Task<bool> BeginOnlyBattle(int battleStageId);

}
