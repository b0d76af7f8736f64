#include "data/quest/StoryGroups.h"

#include "data/quest/QuestMainData.h"
#include "data/quest/StoryData.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"

namespace data::rt {

namespace {

bool IsOpen(Story const& story)
{
    if (story.master.questKind == StoryQuestKind::EventQuest)
        return std::ranges::count(ziz::UserData::Instance()->userEventStoryId, story.storyId()) > 0;
    auto const stage = ziz::RuntimeData::Instance()->questMainData.getQuestStageById(story.master.questId);
    return !stage || stage->cleared();
}

}

std::vector<StoryGroup> AllStoryGroups()
{
    std::vector<StoryGroup> groups;
    for (auto const& story : ziz::RuntimeData::Instance()->storyData.Stories)
    {
        auto const& master = story.master;
        if (master.isMiniAdv || master.questKind == StoryQuestKind::Tutorial)
            continue;
        // Who may read it needn't wait for the one that it belongs to.
        bool const isOpen = IsOpen(story);
        auto const parent = std::ranges::find_if(
            groups, [&](auto const& group) { return master.parentId > 0 && group.First().id == master.parentId && (group.isOpen || !isOpen); });
        if (parent == groups.end())
            groups.push_back({.stories{&master}, .chapter = story.chapter(), .isOpen = isOpen});
        else if (isOpen || !parent->IsOfEvent())
            parent->stories.push_back(&master);
    }
    return groups;
}

}
