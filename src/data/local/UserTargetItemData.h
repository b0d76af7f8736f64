#pragma once

#include "framework/store/LocalData.h"
#include "master/Enums.h"

namespace ziz::LocalData {

/// The material that the player wants to collect. Of type None there is none.
struct UserTargetItemData : Record<UserTargetItemData>
{
    static constexpr std::string_view FileName = "UserTargetItemData";

    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;

    FIELDS(UserTargetItemData, itemType, itemId, amount)
};

}
