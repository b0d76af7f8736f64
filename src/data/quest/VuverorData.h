// The side stories: titles with chapters that the player opens with keys.
#pragma once

#include "data/user/QuestRecords.h"
#include "master/quest/Vuveror.h"

namespace data::rt {

struct VuverorChapterData
{
    Master::VuverorChapterRecord const& master;
    bool IsOpend = false;
    bool IsPlayed = false;
    int64_t PausePosition = 0;  ///< the line at which the player last stopped
};

struct VuverorTitleData
{
    Master::VuverorTitleRecord const& master;
    std::vector<VuverorChapterData> chapterList;

    bool IsReleased() const;
    /// Null if there is none.
    VuverorChapterData const* GetChapterDataFromID(int id) const;
    /// What is to be listed, by id: what is open, and what can be opened next.
    std::vector<VuverorChapterData const*> GetUnlockableChapters() const;
};

class VuverorData
{
public:
    /// Every title with the player's chapters.
    void SetUserVuverorChapterInfo(Records<UserVuverorChapter> const& chapters);
    /// Only these have changed.
    void UpdateUserVuverorChapterInfo(Records<UserVuverorChapter> const& chapters);

    std::vector<VuverorTitleData> titles;

    /// Null if there is none.
    VuverorTitleData const* GetVuverorTitleData(int titleId) const;
    std::vector<VuverorTitleData const*> GetReleasedTitle() const;
    bool IsAllReleased() const { return GetReleasedTitle().size() == titles.size(); }
};

}
