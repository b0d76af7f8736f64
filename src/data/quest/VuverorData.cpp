#include "data/quest/VuverorData.h"

#include "platform/Log.h"
#include "utility/Sequences.h"

namespace data::rt {

bool VuverorTitleData::IsReleased() const
{
    return master.ReleasedTime() <= ServerClock::NetworkDate();
}

VuverorChapterData const* VuverorTitleData::GetChapterDataFromID(int id) const
{
    return FirstWith(chapterList, id, [](auto const& chapter) { return chapter.master.id; });
}

std::vector<VuverorChapterData const*> VuverorTitleData::GetUnlockableChapters() const
{
    std::vector<VuverorChapterData const*> listed;
    bool isChainFinished = false;  // what stood before has been played to its end
    for (auto const& chapter : chapterList)
    {
        int const parentId = chapter.master.parentChapterId;
        if (parentId == 0)
        {
            if (chapter.IsOpend || isChainFinished || listed.empty())
                listed.push_back(&chapter);
            bool const hasChild = FirstWith(chapterList, chapter.master.id, [](auto const& each) { return each.master.parentChapterId; });
            isChainFinished = chapter.IsOpend && chapter.IsPlayed && !hasChild;
            continue;
        }
        auto const* parent = GetChapterDataFromID(parentId);
        if (!parent)
        {
            LogError("VuverorChapter[{}] Not Found ParentID[{}]", chapter.master.id, parentId);
            continue;
        }
        if (chapter.IsOpend || (parent->IsOpend && parent->IsPlayed))
            listed.push_back(&chapter);
        isChainFinished |= chapter.IsOpend && chapter.IsPlayed;
    }
    std::ranges::stable_sort(listed, {}, [](auto const* chapter) { return chapter->master.id; });
    return listed;
}

void VuverorData::SetUserVuverorChapterInfo(Records<UserVuverorChapter> const& chapters)
{
    titles.clear();
    for (auto const* title : Master::VuverorTitleMaster::GetAllRecords())
    {
        titles.push_back({*title, {}});
        for (auto const* chapter : Master::VuverorChapterMaster::Where(&Master::VuverorChapterRecord::titleId, title->id))
            titles.back().chapterList.push_back({*chapter});
    }
    UpdateUserVuverorChapterInfo(chapters);
}

void VuverorData::UpdateUserVuverorChapterInfo(Records<UserVuverorChapter> const& chapters)
{
    for (auto& title : titles)
        for (auto& chapter : title.chapterList)
            for (auto const& told : chapters)
                if (told && told->chapterId == chapter.master.id)
                {
                    chapter.IsOpend = told->openDate.UnixTime() != 0;
                    chapter.IsPlayed = told->playDate.UnixTime() != 0;
                    chapter.PausePosition = told->pausePosition;
                }
}

VuverorTitleData const* VuverorData::GetVuverorTitleData(int titleId) const
{
    return FirstWith(titles, titleId, [](auto const& title) { return title.master.id; });
}

std::vector<VuverorTitleData const*> VuverorData::GetReleasedTitle() const
{
    std::vector<VuverorTitleData const*> released;
    for (auto const& title : titles)
        if (title.IsReleased())
            released.push_back(&title);
    return released;
}

}
