#include "api/ModeApi.h"

#include "data/quest/VuverorData.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/EngagementManager.h"

namespace ziz {

Task<Result> ModeApi::EventShopInfo()
{
    auto reply = co_await Send<EVENT_SHOP_INFO_RES>("event/shop/info");
    co_return reply.result;
}

Task<Result> ModeApi::VuverorOpendChapterStatus()
{
    auto reply = co_await Post<VUVEROR_CHAPTER_RES>("vuveror/chapter/info");
    if (auto* runtime = RuntimeData::Instance(); reply && runtime)
        runtime->vuverorData.SetUserVuverorChapterInfo(reply->userVuverorChapter);
    Tracking::EngagementManager::Instance().VuverorDataUpdate();
    co_return reply.result;
}

template <class Request>
Task<Result> ModeApi::ChangeChapter(std::string path, Request request)
{
    auto reply = co_await Send<VUVEROR_CHAPTER_RES>(std::move(path), std::move(request), BringsChanges | TakesRefusals);
    if (auto* runtime = RuntimeData::Instance(); reply && runtime)
        runtime->vuverorData.UpdateUserVuverorChapterInfo(reply->userVuverorChapter);
    Tracking::EngagementManager::Instance().VuverorDataUpdate();
    co_return reply.result;
}

Task<Result> ModeApi::VuverorOpenChapter(int chapterId) { return ChangeChapter("vuveror/chapter/open", VUVEROR_CHAPTER_OPEN_REQ{chapterId}); }

Task<Result> ModeApi::VuverorFinishChapter(int chapterId)
{
    VUVEROR_CHAPTER_UPDATE_ALL_REQ request{chapterId, true, 0};
    auto result = co_await ChangeChapter("vuveror/chapter/update", request);
    if (result)
        Tracking::EngagementManager::Instance().Track("[Push]quest_vuveror_clear");
    co_return result;
}

Task<Result> ModeApi::VuverorPauseChapter(int chapterId, int64_t line)
{
    return ChangeChapter("vuveror/chapter/update", VUVEROR_CHAPTER_UPDATE_ALL_REQ{chapterId, false, line});
}

Task<Result> ModeApi::DictionaryStoryEvent()
{
    auto reply = co_await Post<DICT_STORY_EVENT_INFO_RES>("dict/story/event");
    if (auto* user = UserData::Instance(); reply && user)
        user->userEventStoryId = reply->userDictEventStory.unlockEventStoryId;
    co_return reply.result;
}

}
