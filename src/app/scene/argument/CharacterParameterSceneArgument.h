#pragma once

#include "app/scene/SceneArgument.h"
#include "app/scene/argument/UnitPage.h"
#include "data/runtime/Views.h"

namespace ziz {

struct CharactersId
{
    int64_t characterId = 0;
    int64_t supportId = 0;
};

/// A pilot's status page.
struct CharacterParameterSceneArgument : SceneArgumentOf<Scenes::Hunger_CharacterParameter>
{
    std::optional<Scenes> fromScene;
    CharacterType characterType = CharacterType::Normal;
    UnitDataType dataType = UnitDataType::Normal;
    int64_t characterId = -1;
    int64_t supportId = -1;
    int groupNum = -1;                          ///< of the squad whose slot opened the page
    std::vector<CharactersId> characterIdList;  ///< to step through
    int characterMasterId = -1;
    std::vector<int> characterMasterIdList;
    std::shared_ptr<data::rt::FollowUser> followUserData;
    bool readOnly = false;
    UnitDisplayType displayType = UnitDisplayType::Normal;
    std::function<void()> loadSceneCallback;
    std::function<void(bool isChanged)> unloadSceneCallback;
};

/// The same page for a support pilot. It can stand above that of the pilot whom he helps.
struct SupportCharacterParameterSceneArgument : CharacterParameterSceneArgument
{
    std::optional<Scenes> Identifier() const override { return Scenes::Hunger_SupportCharacterParameter; }
};

}
