// How a quest runs, by the rules that the game and its server share.
#pragma once

#include "master/Enums.h"
#include "platform/Enum.h"

namespace data::rt {

/// Where a quest stands. Each operation of the server says in which of these it may come.
ENUM(QuestState,
     Begun,  // nobody fights: before its only battle, or on its map
     Fighting,
     Won,    // from here on it can only be ended
     Lost)

/// Whether its battles are met on a map. Without one it is a single battle, or a story.
bool HasMap(ziz::QuestType type, int stageId);
/// Of a quest without a map; 0 for one that is only a story.
int OnlyBattleOf(ziz::QuestType type, int stageId);
/// Whether the game's tables still have it, with its map or battle: new content may take it away while somebody plays it.
bool Exists(ziz::QuestType type, int stageId);
/// Whether it can still be played to its end: events end, too.
bool CanGoOn(ziz::QuestType type, int stageId);

/// What comes after a battle. On a map only the last victory ends the quest.
constexpr QuestState StateAfterBattle(bool hasMap, bool isWon, bool isFinal)
{
    if (isWon && (isFinal || !hasMap))
        return QuestState::Won;
    return hasMap ? QuestState::Begun : QuestState::Lost;
}

/// Whether its battles cost what the units need. In others only the beginning costs.
constexpr bool FuelsUnits(ziz::QuestType type) { return type == ziz::QuestType::Main || type == ziz::QuestType::Event; }
/// What such a battle costs: the player's own units, and one that another player lends, who may be a friend.
int FuelForBattle(int own, int lent, float lentRate, bool areFriends);

}
