// From the squads that OrganizeInfo sends out into a quest of any kind: onto its map, into its only battle, or into its story.
#pragma once

#include "api/Result.h"
#include "master/Enums.h"
#include "platform/Task.h"

namespace ziz {

/// Begins it on the server and goes on as `EnterQuest`. What the server refuses, the player is told.
Task<Result> BeginQuest(QuestType type, int stageId);

/// Goes on with the quest that has begun, also after an interruption. A stage that is only a story ends with it, and the player is back
/// on the shown screen. Before the battle of an event comes its story, if he hasn't cleared the stage or wants to see it again.
Task<Result> EnterQuest();

/// Of an event, over the shown screen.
Task<> TellEventStory(int storyId);

}
