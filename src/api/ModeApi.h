// Side stories, and what events have beside their battles.
#pragma once

#include "api/ModeRecords.h"
#include "api/RecordsApi.h"

namespace ziz {

class ModeApi : public virtual RecordsApi
{
public:
    Task<Result> EventShopInfo();

    /// The player's chapters of all side stories.
    Task<Result> VuverorOpendChapterStatus();
    /// For keys of its title.
    Task<Result> VuverorOpenChapter(int chapterId);
    /// See VUVEROR_CHAPTER_UPDATE_ALL_REQ.
    Task<Result> VuverorUpdateChapterInfo(int chapterId, std::optional<bool> isPlay, std::optional<int64_t> pausePosition = std::nullopt);
    Task<Result> VuverorFinishChapter(int chapterId);
    Task<Result> VuverorPauseChapter(int chapterId, int64_t line);

    /// The stories of events that the encyclopedia has.
    Task<Result> DictionaryStoryEvent();

private:
    template <class Request>
    Task<Result> ChangeChapter(std::string path, Request request);
};

}
