// The stories that can be read again. Some belong to another one, and are read after it in one go.
#pragma once

#include "master/quest/Story.h"

namespace data::rt {

struct StoryGroup
{
    std::vector<ziz::Master::StoryRecord const*> stories;  ///< never empty
    int source = 0;                                        ///< its chapter of the main quest, or its event

    ziz::Master::StoryRecord const& First() const { return *stories.front(); }
};

/// Those whose stage is cleared, in the order of their table.
std::vector<StoryGroup> MainStoryGroups();

/// Those that the server has unlocked, in its order.
std::vector<StoryGroup> EventStoryGroups();

}
