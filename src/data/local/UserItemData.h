#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The items that the player has seen on this device.
struct UserItemData : Record<UserItemData>
{
    static constexpr std::string_view FileName = "UserItemData";

    std::vector<int> itemIds;

    bool Contains(int id) const { return std::ranges::find(itemIds, id) != itemIds.end(); }

    /// False if it was there before.
    bool Apend(int id)
    {
        if (Contains(id))
            return false;
        itemIds.push_back(id);
        return true;
    }

    FIELDS(UserItemData, itemIds)
};

}
