#pragma once

#include "app/scene/SceneArgument.h"
#include "app/scene/argument/UnitPage.h"
#include "data/runtime/Views.h"

namespace ziz {

/// The player's pilots, to look at or to choose from.
struct CharacterListSceneArgument : SceneArgumentOf<Scenes::Hunger_CharacterList>
{
    std::optional<Scenes> fromScene;
    CharacterType characterType = CharacterType::Normal;
    int64_t characterId = -1;           ///< whose support pilot is chosen
    int64_t supportId = -1;             ///< the one he has now
    int groupNum = -1;                  ///< of the squad being edited, from 0
    int supportCharacterCategory = -1;  ///< what a support pilot must have
    std::shared_ptr<data::rt::FollowUser> followUserData;
    bool useMercenary = false;  ///< the squad may borrow a friend's unit
    bool isHive = false;
    int hiveCharacterCategory = -1;
    bool isEvent = false;
    bool isWithoutSortie = false;  ///< who is out on a quest isn't listed
    std::function<void()> onPrepareCallback;
    std::function<void(bool isChanged)> onLeaveCallback;
    std::function<void(int64_t chosenId)> onLeaveToListCallback;
};

}
