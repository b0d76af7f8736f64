// The stories that can be read again. Some follow each other and are read in one go.
#pragma once

#include "master/quest/Story.h"

namespace data::rt {

struct StoryGroup
{
    std::vector<ziz::Master::StoryRecord const*> stories;  ///< never empty
    int chapter = 0;                                       ///< 0: of an event
    bool isOpen = false;

    ziz::Master::StoryRecord const& First() const { return *stories.front(); }
    bool IsOfEvent() const { return First().questKind == ziz::StoryQuestKind::EventQuest; }
};

/// Those of the main quest and of events, in the order of their table. One of the main quest is open once its stage is cleared, one of an
/// event once the server says so.
std::vector<StoryGroup> AllStoryGroups();

}
