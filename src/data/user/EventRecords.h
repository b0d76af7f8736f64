// Events: points, stages, story chapters and purchases.
#pragma once

#include "data/user/Record.h"
#include "master/Enums.h"

namespace data::user {

struct UserEventPoint
{
    int64_t id = 0;
    int64_t userId = 0;
    int eventId = 0;
    int eventPointId = 0;
    int64_t point = 0;
    int64_t pointTotal = 0;

    FIELDS(UserEventPoint, id, userId, eventId, eventPointId, point, pointTotal)
};

struct UserEventQuestStatus
{
    int64_t userId = 0;
    int eventId = 0;
    int challengesToday = 0;
    int paidChallengesToday = 0;
    QuestType lastQuestType{};
    int lastQuestStageId = 0;

    FIELDS(UserEventQuestStatus, userId, eventId, challengesToday, paidChallengesToday, lastQuestType, lastQuestStageId)
};

/// The squads that cleared a stage. Of the two digits the first is the squad, the second the place in it.
struct UserEventQuestStageDeck
{
    int id = 0, userId = 0, stageId = 0;
    int unitCharacterId = 0, unitZurId = 0;  ///< of the borrowed unit
    int characterId11 = 0, characterId12 = 0, characterId13 = 0, characterId14 = 0;
    int characterId21 = 0, characterId22 = 0, characterId23 = 0, characterId24 = 0;
    int zurId11 = 0, zurId12 = 0, zurId13 = 0, zurId14 = 0;
    int zurId21 = 0, zurId22 = 0, zurId23 = 0, zurId24 = 0;
    int unitUserId = 0;  ///< who lent it
    ServerDate modified, created;

    FIELDS(UserEventQuestStageDeck, id, userId, stageId, unitCharacterId, unitZurId, characterId11, characterId12, characterId13,
           characterId14, characterId21, characterId22, characterId23, characterId24, zurId11, zurId12, zurId13, zurId14, zurId21,
           zurId22, zurId23, zurId24, unitUserId, modified, created)
};

struct UserEventQuestStageProgress
{
    int stageId = 0;
    bool isCleared = false;
    ServerDate dateCleared;
    UserEventQuestStageDeck stageDeck;
    bool evaluation1 = false, evaluation2 = false, evaluation3 = false;

    FIELDS(UserEventQuestStageProgress, stageId, isCleared, dateCleared, stageDeck, evaluation1, evaluation2, evaluation3)
};

/// All stages of one event.
struct UserEventQuest
{
    int eventId = 0;
    std::vector<UserEventQuestStageProgress> userQuestProgress;

    FIELDS(UserEventQuest, eventId, userQuestProgress)
};

struct UserEventQuestChapter
{
    int64_t id = 0;
    int64_t userId = 0;
    int eventId = 0;
    int chapterId = 0;
    bool cleared = false;

    FIELDS(UserEventQuestChapter, id, userId, eventId, chapterId, cleared)
};

struct UserEventQuestStage
{
    int64_t id = 0;  ///< also that of a play of this stage
    int64_t userId = 0;
    int eventId = 0;
    int stageId = 0;
    bool cleared = false;
    bool evaluation1 = false, evaluation2 = false, evaluation3 = false;
    ServerDate modified;

    FIELDS(UserEventQuestStage, id, userId, eventId, stageId, cleared, evaluation1, evaluation2, evaluation3, modified)
};

struct UserEventShopPurchase
{
    int eventId = 0;
    int eventShopId = 0;
    int eventShopItemId = 0;
    int purchaseCount = 0;

    FIELDS(UserEventShopPurchase, eventId, eventShopId, eventShopItemId, purchaseCount)
};

}
