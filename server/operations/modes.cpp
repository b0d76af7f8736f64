// Side stories, and the shops and stories of events.
#include "api/ModeRecords.h"
#include "master/event/Event.h"
#include "master/quest/QuestStage.h"
#include "master/quest/Vuveror.h"
#include "server/Belongings.h"
#include "server/Missions.h"
#include "server/Offer.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

namespace {

EVENT_SHOP_INFO_RES EventShops(PlayerView const& player)
{
    return {OnOffer<Master::EventShopMaster>(&Master::EventShopRecord::eventId), player.data.userEventPoints.data, player.data.userShopItems.data};
}

/// Stories of events are kept for those who have cleared their stage.
DICT_STORY_EVENT_INFO_RES EventStories(PlayerView const& player)
{
    DICT_STORY_EVENT_INFO_RES reply;
    for (auto const& event : player.data.userEventQuests.data)
        for (auto const& stage : event->userQuestProgress)
        {
            auto const& row = Master::OrDefault(Master::EventQuestStageMaster::GetById(stage.stageId));
            for (int const storyId : {row.storyId, row.storyId1})
                if (storyId && stage.isCleared)
                    reply.userDictEventStory.unlockEventStoryId.push_back(storyId);
        }
    return reply;
}

VUVEROR_CHAPTER_RES Chapters(PlayerView const& player)
{
    VUVEROR_CHAPTER_RES reply;
    reply.userVuverorChapter = player.data.vuverorChapters.data;
    return reply;
}

VUVEROR_CHAPTER_RES OpenChapter(Player& player, VUVEROR_CHAPTER_OPEN_REQ const& request)
{
    auto const& chapter = Known<Master::VuverorChapterMaster>(int(request.chapterId));
    auto const& title = Known<Master::VuverorTitleMaster>(chapter.titleId);
    auto& chapters = player.data.vuverorChapters;
    auto const parent = chapters.Get(chapter.parentChapterId);
    auto const now = ServerClock::NetworkDate();
    bool const mayOpen = title.ReleasedTime() <= now && chapter.ReleasedTime() <= now
                      && (chapter.parentChapterId == 0 || (parent && parent->playDate.Date() != DateTime()));
    if (!mayOpen || chapters.Get(chapter.id))
        throw Refusal(Code::Malformed, "this chapter can't be opened now");

    PayItem(player.data, title.useItemId, chapter.useKeyNum);
    auto opened = chapters.GetOrAdd(chapter.id);
    opened->id = NewRecordId(player.data);
    opened->userId = player.id;
    opened->openDate = ServerDate(now);
    VUVEROR_CHAPTER_RES reply;
    reply.userVuverorChapter = {opened};
    return reply;
}

VUVEROR_CHAPTER_RES UpdateChapter(Player& player, VUVEROR_CHAPTER_UPDATE_ALL_REQ const& request)
{
    auto const chapter = player.data.vuverorChapters.Get(request.chapterId);
    if (!chapter)
        throw Refusal(Code::Malformed, "the player has not opened this chapter");
    chapter->pausePosition = request.pausePosition.value_or(chapter->pausePosition);
    if (request.isPlay.value_or(false))
    {
        chapter->playDate = ServerDate(ServerClock::NetworkDate());
        Count(player.data, Deed::ReadStory);
    }
    VUVEROR_CHAPTER_RES reply;
    reply.userVuverorChapter = {chapter};
    return reply;
}

}

Operations ModeOperations()
{
    static constexpr Operation operations[] = {
        On<EventStories>("dict/story/event"),
        On<EventShops>("event/shop/info"),
        On<Chapters>("vuveror/chapter/info"),
        On<OpenChapter>("vuveror/chapter/open"),
        On<UpdateChapter>("vuveror/chapter/update"),
    };
    return operations;
}

}
