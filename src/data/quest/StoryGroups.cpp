#include "data/quest/StoryGroups.h"

#include "data/quest/QuestMainData.h"
#include "data/quest/StoryData.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"

namespace data::rt {

namespace {

using ziz::Master::StoryRecord;

void Add(std::vector<StoryGroup>& groups, StoryRecord const& story, int source)
{
    if (story.isMiniAdv)
        return;
    auto const parent = std::ranges::find_if(groups, [&](auto const& group) { return story.parentId > 0 && group.First().id == story.parentId; });
    if (parent == groups.end())
        groups.push_back({{&story}, source});
    else
        parent->stories.push_back(&story);
}

bool IsCleared(StoryGroup const& group)
{
    auto const stage = ziz::RuntimeData::Instance()->questMainData.getQuestStageById(group.First().questId);
    return !stage || stage->cleared();
}

}

std::vector<StoryGroup> MainStoryGroups()
{
    std::vector<StoryGroup> groups;
    for (auto const& story : ziz::RuntimeData::Instance()->storyData.Stories)
        if (story.master.questKind == ziz::StoryQuestKind::MainQuest)
            Add(groups, story.master, story.chapter());
    std::erase_if(groups, std::not_fn(IsCleared));
    return groups;
}

std::vector<StoryGroup> EventStoryGroups()
{
    std::vector<StoryGroup> groups;
    for (int const id : ziz::UserData::Instance()->userEventStoryId)
        if (auto const* story = ziz::RuntimeData::Instance()->storyData.getStory(id))
            Add(groups, story->master, story->master.eventId);
    return groups;
}

}
