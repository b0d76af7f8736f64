#include "api/ModeApi.h"

#include "data/quest/VuverorData.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/EngagementManager.h"
#include "master/item/Item.h"
#include "master/quest/Vuveror.h"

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
    auto reply = co_await Send<VUVEROR_CHAPTER_RES>(std::move(path), std::move(request), BringsChanges);
    if (auto* runtime = RuntimeData::Instance(); reply && runtime)
        runtime->vuverorData.UpdateUserVuverorChapterInfo(reply->userVuverorChapter);
    Tracking::EngagementManager::Instance().VuverorDataUpdate();
    co_return reply.result;
}

Task<Result> ModeApi::VuverorOpenChapter(int chapterId)
{
    auto const& chapter = Master::OrDefault(Master::VuverorChapterMaster::GetById(chapterId));
    auto const& title = Master::OrDefault(Master::VuverorTitleMaster::GetById(chapter.titleId));
    if (Master::OrDefault(Master::ItemMaster::GetById(title.useItemId)).itemKind != ItemKind::VuverorKey)
        co_return Result::Refused(ResultCode::Fatal, "アイテムが時空鍵ではない");
    VUVEROR_CHAPTER_OPEN_REQ const request{chapterId};
    co_return co_await ChangeChapter("vuveror/chapter/open", request);
}

Task<Result> ModeApi::VuverorUpdateChapterInfo(int chapterId, std::optional<bool> isPlay, std::optional<int64_t> pausePosition)
{
    return ChangeChapter("vuveror/chapter/update", VUVEROR_CHAPTER_UPDATE_ALL_REQ{chapterId, isPlay, pausePosition});
}

Task<Result> ModeApi::VuverorFinishChapter(int chapterId)
{
    auto result = co_await VuverorUpdateChapterInfo(chapterId, true, 0);
    if (result)
        Tracking::EngagementManager::Instance().Track("[Push]quest_vuveror_clear");
    co_return result;
}

Task<Result> ModeApi::VuverorPauseChapter(int chapterId, int64_t line)
{
    return VuverorUpdateChapterInfo(chapterId, std::nullopt, line);
}

Task<Result> ModeApi::DictionaryStoryEvent()
{
    auto reply = co_await Post<DICT_STORY_EVENT_INFO_RES>("dict/story/event");
    if (auto* user = UserData::Instance(); reply && user)
        user->userEventStoryId = reply->userDictEventStory.unlockEventStoryId;
    co_return reply.result;
}

}
