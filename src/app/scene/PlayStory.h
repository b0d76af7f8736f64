// How the map, battles, events and the tutorial tell a story.
#pragma once

#include "app/scene/argument/AdventureSceneArgument.h"

namespace ziz::Master { struct StoryRecord; }

namespace ziz {

/// Which story it is, by its number or its label. What is in no table is told as whoever opens it wants.
Master::StoryRecord FindStory(AdventureSceneArgument const& argument);

/// A few words run over the shown screen, which goes on; a whole story takes its place and then gives way to `fromScene` again.
/// Ends with the story, however that ends. `started` hears when it begins.
Task<Adventure::ResultCode> PlayStory(AdventureSceneArgument argument, std::function<void()> started = {});

/// The story that is told stands still while one lives. Who hears of its pause may take one.
class StoryHold
{
public:
    StoryHold() { ++holders; }
    StoryHold(StoryHold const&) = delete;
    ~StoryHold() { --holders; }

    static bool IsHeld() { return holders > 0; }

private:
    static inline int holders = 0;
};

/// A story that teaches a new player, by the label of its row. It stands in front of windows. Ends with it, even if it can't be told.
Task<> TellLesson(std::string label);

}
