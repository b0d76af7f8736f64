// How far the player is in the main, ticket and material quests, the tower and the stories.
#pragma once

#include "data/user/Record.h"
#include "master/Enums.h"

namespace data::user {

struct UserQuestStatus
{
    int64_t userId = 0;
    int challengesToday = 0;
    int paidChallengesToday = 0;
    QuestType lastQuestType{};
    int lastQuestStageId = 0;

    FIELDS(UserQuestStatus, userId, challengesToday, paidChallengesToday, lastQuestType, lastQuestStageId)
};

struct UserQuestChapter
{
    int64_t id = 0;
    int64_t userId = 0;
    int chapterId = 0;
    bool cleared = false;

    FIELDS(UserQuestChapter, id, userId, chapterId, cleared)
};

/// Of main, ticket and material quests alike.
struct UserQuestStage
{
    int64_t id = 0;
    int64_t userId = 0;
    int stageId = 0;
    bool cleared = false;
    bool evaluation1 = false, evaluation2 = false, evaluation3 = false;
    ServerDate lastUpdate;

    FIELDS(UserQuestStage, id, userId, stageId, cleared, evaluation1, evaluation2, evaluation3, lastUpdate)
};

struct UserMaterialQuest
{
    int64_t id = 0;
    int64_t userId = 0;
    int questId = 0;
    int times = 0;
    ServerDate lastUpdate;

    FIELDS(UserMaterialQuest, id, userId, questId, times, lastUpdate)
};

/// A tower.
struct UserHive
{
    int id = 0;
    int userId = 0;
    int hiveId = 0;
    int times = 0;
    int arrivalStageId = 0;  ///< the highest stage reached
    ServerDate lastUpdate;

    FIELDS(UserHive, id, userId, hiveId, times, arrivalStageId, lastUpdate)
};

struct UserHiveStage
{
    int id = 0;
    int userId = 0;
    int stageId = 0;
    bool cleared = false;
    ServerDate lastUpdate;

    FIELDS(UserHiveStage, id, userId, stageId, cleared, lastUpdate)
};

/// A quest that the server plays on by itself.
struct UserBackgroundRepeat
{
    int questStageId = 0;
    int questKind = 0;
    int battleState = 0;  ///< 0: none; 1: running; 2: ended; 3: broken off
    int maxPlayCount = 0;
    int playCount = 0;
    int questClearTime = 0;  ///< seconds for one time
    ServerDate startDate, endDate;

    FIELDS(UserBackgroundRepeat, questStageId, questKind, battleState, maxPlayCount, playCount, questClearTime, startDate, endDate)
};

struct UserStory
{
    int64_t id = 0;
    int64_t storyId = 0;
    ServerDate playDate;

    FIELDS(UserStory, id, storyId, playDate)
};

/// A chapter of a side story. Without a date it has not been opened, or not been played to its end.
struct UserVuverorChapter
{
    int64_t id = 0;
    int64_t userId = 0;
    int64_t chapterId = 0;
    ServerDate openDate;
    ServerDate playDate;
    int64_t pausePosition = 0;  ///< the line at which the player last stopped

    FIELDS(UserVuverorChapter, id, userId, chapterId, openDate, playDate, pausePosition)
};

}
