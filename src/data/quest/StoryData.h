// All stories of the game, and which of them this device has played.
#pragma once

#include "data/user/Record.h"
#include "master/quest/Story.h"

namespace data::rt {

struct Story
{
    Master::StoryRecord const& master;
    bool IsPlayed = false;

    int storyId() const { return master.id; }

    /// Where a story of the main quest belongs; 0 and empty for others.
    int chapter() const;
    int stage() const;
    std::string chapterTitle() const;
    std::string const& stageTitle() const;
};

class StoryData
{
public:
    void reload();

    std::vector<Story> Stories;

    /// Null if there is none.
    Story* getStory(int storyId);
    /// Remembers on this device that it was played.
    void RecordPlay(int storyId);
};

}
