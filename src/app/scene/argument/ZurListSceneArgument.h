#pragma once

#include "app/scene/SceneArgument.h"
#include "data/runtime/Views.h"

namespace ziz {

/// Where the list was opened from.
ENUM(ZurListTransitionType, Normal, FromHungerTop, FromOrganize, FromMyPage, FromStageSelect, FromQuestTop, FromMission, Event)

/// The player's ZURs, to look at, to take apart or to choose from.
struct ZurListSceneArgument : SceneArgumentOf<Scenes::Hunger_ZurList>
{
    ZurListTransitionType transitionType{};
    int64_t externalZurId = -1;
    std::shared_ptr<data::rt::FollowUser> externalFollowUserData;
    bool startDisassembly = false;
    std::function<void()> loadSceneCallback;
    std::function<void(bool isChanged)> unloadSceneCallback;
    std::shared_ptr<SceneArgument> backSceneArgument;
};

}
