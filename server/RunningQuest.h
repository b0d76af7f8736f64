// The quest on which a player is, as the server sees it, and what it keeps of the last one that he won.
#pragma once

#include "api/RankingRecords.h"
#include "data/quest/QuestCourse.h"
#include "data/user/CharacterRecords.h"
#include "data/user/MechaRecords.h"

namespace server {

/// A unit that another player lends for a quest, as it was when he was asked for it: whatever becomes of him, it fights on.
struct LentUnit
{
    int64_t lender = 0;  ///< 0: none
    bool isFriends = false;  ///< the two follow each other
    std::shared_ptr<ziz::UserCharacter> pilot, supporter;
    std::shared_ptr<ziz::UserZur> zur;
    std::shared_ptr<ziz::UserWeapon> weapon;
    FIELDS(LentUnit, lender, isFriends, pilot, supporter, zur, weapon)
};

struct FoughtBattle
{
    int stageId = 0;
    int squad = 0;
    bool isFinal = false;
    FIELDS(FoughtBattle, stageId, squad, isFinal)
};

/// A quest from its beginning to its victory. It can be repeated as it was.
struct QuestPlay
{
    ziz::QuestType type{};
    int stageId = 0;
    int seconds = 0;  ///< that it took
    int stamina = 0;  ///< that a repeat costs
    std::vector<FoughtBattle> battles;
    int eventId = 0;      ///< as its stage says, like the next
    bool isHard = false;
    bool wasHelped = false;  ///< by a unit that another player lent
    FIELDS(QuestPlay, type, stageId, seconds, stamina, battles, eventId, isHard, wasHelped)
};

/// New content may take its stage away. What it has cost can be given back all the same.
struct RunningQuest
{
    int64_t id = 0;  ///< 0: none
    ziz::QuestType type{};
    int stageId = 0;
    int eventId = 0, parentId = 0;  ///< as its stage says, like the next
    bool isHard = false;
    data::rt::QuestState state{};
    int64_t began = 0;  ///< in Unix seconds
    std::vector<int> squads;
    int lentBefore = 0;  ///< friends' units that the player had used that day: the more, the dearer is another one
    LentUnit lent;
    int stamina = 0;     ///< that it has cost so far
    int ticketId = 0;    ///< of a ticket quest: its own tickets
    int ownTickets = 0;  ///< so many of them were paid
    int commonTickets = 0;  ///< and so many of those for all
    std::vector<FoughtBattle> battles;  ///< that were won

    int64_t battleId = 0;  ///< the last one, like the next
    int battleStageId = 0;
    int squad = 0;
    int lentPlace = 0;       ///< where the lent unit stands in this squad; 0 if it doesn't
    ziz::RankedSquad shown;  ///< the squad as it went to fight
    std::vector<int> drops;  ///< that a victory brings
    std::vector<int64_t> pilots, supporters;

    int score = 0, level = 0;  ///< of a boss rush
    QuestPlay lastPlay;

    FIELDS(RunningQuest, id, type, stageId, eventId, parentId, isHard, state, began, squads, lentBefore, lent, stamina, ticketId, ownTickets,
           commonTickets, battles, battleId, battleStageId, squad, lentPlace, shown, drops, pilots, supporters, score, level, lastPlay)
};

/// A try at a stage that can be tried a few times a day, given back though some of its battles were won. Who begins the stage again that
/// day goes on with the same try: each of its victories counts once.
struct ReturnedTry
{
    ziz::QuestType type{};
    int stageId = 0;
    std::vector<FoughtBattle> battles;
    FIELDS(ReturnedTry, type, stageId, battles)
};

/// Properties that were drawn for a ZUR or weapon, and that the player has not yet taken.
struct Reroll
{
    std::string diceCode;
    int64_t unitId = 0;
    std::vector<int> properties;
    FIELDS(Reroll, diceCode, unitId, properties)
};

}
