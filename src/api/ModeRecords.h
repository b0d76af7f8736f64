// What operations about side stories, and events' shops and stories send and receive. The names are those of the protocol.
#pragma once

#include "api/ChangedRecords.h"

namespace ziz {

struct EVENT_SHOP_INFO_RES
{
    std::vector<int> eventShops;  ///< by the ids of events
    Records<UserEventPoint> userShopPoints;
    Records<UserEventShopPurchase> userShopItems;
    FIELDS(EVENT_SHOP_INFO_RES, eventShops, userShopPoints, userShopItems)
};

struct UserDictEventStory
{
    std::vector<int> unlockEventStoryId;
    FIELDS(UserDictEventStory, unlockEventStoryId)
};

struct DICT_STORY_EVENT_INFO_RES
{
    UserDictEventStory userDictEventStory;
    FIELDS(DICT_STORY_EVENT_INFO_RES, userDictEventStory)
};

struct VUVEROR_CHAPTER_OPEN_REQ
{
    int64_t chapterId = 0;
    FIELDS(VUVEROR_CHAPTER_OPEN_REQ, chapterId)
};

/// With `isPlay` the chapter was played to its end. The player goes on at `pausePosition`, a line of its script. What is left out stays.
struct VUVEROR_CHAPTER_UPDATE_ALL_REQ
{
    int64_t chapterId = 0;
    std::optional<bool> isPlay;
    std::optional<int64_t> pausePosition;
    FIELDS(VUVEROR_CHAPTER_UPDATE_ALL_REQ, chapterId, isPlay, pausePosition)
};

struct VUVEROR_CHAPTER_RES : ChangedRecords
{
    Records<UserVuverorChapter> userVuverorChapter;
    FIELDS_AFTER(ChangedRecords, VUVEROR_CHAPTER_RES, userVuverorChapter)
};

}
