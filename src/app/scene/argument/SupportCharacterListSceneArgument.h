#pragma once

#include "app/scene/argument/CharacterParameterSceneArgument.h"

namespace ziz {

/// The members are those of `CharacterListSceneArgument`.
struct SupportCharacterListSceneArgument : SceneArgumentOf<Scenes::Hunger_SupportCharacterList>
{
    std::optional<Scenes> fromScene;
    CharacterType characterType = CharacterType::Support;
    int64_t characterId = -1;
    int64_t supportId = -1;
    int groupNum = -1;
    int supportCharacterCategory = -1;
    std::shared_ptr<data::rt::FollowUser> followUserData;
    bool useMercenary = false;
    std::function<void()> onPrepareCallback;
    std::function<void(bool isChanged)> onLeaveCallback;
    std::function<void(int64_t chosenId)> onLeaveToListCallback;
};

}
