#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

ENUM(DictionaryStoryScreen, StoryTop, EventList, EventStoryList)

struct DictionaryStorySceneArgument : SceneArgumentOf<Scenes::Dictionary_DictionaryStory>
{
    std::optional<Scenes> fromScene;
    DictionaryStoryScreen initialScreen{};
    int eventId = 0;
};

}
