// The one quest on which a player is, from its beginning to its end.
#pragma once

#include "api/QuestRecords.h"
#include "server/Operation.h"
#include "server/QuestStages.h"

namespace server {

/// Takes what it costs. Ends the quest before, if one still runs. Refuses squads that the stage doesn't take.
RunningQuest& BeginQuest(Player& player, QuestStage const& stage, QUEST_START_REQ const& request);

/// The player's quest `id` in one of these states. Refuses any other.
RunningQuest& QuestIn(std::initializer_list<data::rt::QuestState> states, Player& player, int64_t id);

/// Does what the end of a quest brings, whoever ends it. What was won in it is the player's already. If it can't be played to its end any
/// more, all that it has cost comes back.
void EndRunningQuest(Player& player);

/// Hard stages can be tried a few times a day, and a little more for dia. None: without end.
std::optional<int> TriesLeft(Player& player, QuestStage const& stage);
/// Gives them back if `count` is below 0.
void UseTries(Player& player, QuestStage const& stage, int count);

/// What tries are counted by, of a quest whose stage may be gone.
template <class Quest>
QuestStage Remember(Quest const& quest)
{
    return {.type = quest.type, .id = quest.stageId, .eventId = quest.eventId, .isHard = quest.isHard};
}

}
