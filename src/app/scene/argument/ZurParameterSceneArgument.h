#pragma once

#include "app/scene/SceneArgument.h"
#include "app/scene/argument/UnitPage.h"
#include "data/runtime/Views.h"

namespace ziz {

/// A ZUR's status page.
struct ZurParameterSceneArgument : SceneArgumentOf<Scenes::Hunger_ZurParameter>
{
    Scenes prevScene = Scenes::Hunger_HungerTop;
    UnitDataType dataType = UnitDataType::Normal;
    std::vector<int64_t> zurIdList;  ///< to step through
    int64_t zurId = 0;
    std::vector<int> zurMasterIdList;
    int zurMasterId = 0;
    int weaponMasterId = 0;  ///< shown with every ZUR of that list
    std::shared_ptr<data::rt::FollowUser> followUserData;
    int64_t organizeSelectZurId = 0;
    UnitDisplayType displayType = UnitDisplayType::Normal;
    std::function<void()> loadSceneCallback;
    std::function<void(bool isChanged)> unloadSceneCallback;
};

}
