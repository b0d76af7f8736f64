// The player's scores in boss rushes, and the places of the best.
#pragma once

#include "data/user/StatusRecord.h"

namespace data::user {

/// The total of one boss rush in one period.
struct UserBossrush
{
    int64_t id = 0;
    int bossrushId = 0;
    int periodId = 0;
    int64_t userId = 0;
    int score = 0;
    ServerDate startDateTime, endDateTime;

    FIELDS(UserBossrush, id, bossrushId, periodId, userId, score, startDateTime, endDateTime)
};

struct UserBossrushQuest
{
    int64_t id = 0;
    int bossrushId = 0;
    int periodId = 0;
    int64_t userId = 0;
    int bossrushQuestId = 0;
    int score = 0;  ///< the best
    int playCount = 0;
    int untilEndCount = 0;
    int lv60Score = 0, lv80Score = 0, lv100Score = 0;
    ServerDate startDateTime, endDateTime;

    FIELDS(UserBossrushQuest, id, bossrushId, periodId, userId, bossrushQuestId, score, playCount, untilEndCount, lv60Score, lv80Score,
           lv100Score, startDateTime, endDateTime)
};

struct UserBossrushQuestSetting
{
    int64_t id = 0;
    int bossrushId = 0;
    int64_t userId = 0;
    int bossrushQuestId = 0;
    int lv = 0;  ///< chosen by the player

    FIELDS(UserBossrushQuestSetting, id, bossrushId, userId, bossrushQuestId, lv)
};

}
