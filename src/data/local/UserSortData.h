#pragma once

#include "framework/store/LocalData.h"
#include "platform/Enum.h"

namespace ziz {

ENUM(CommonSortOrderType, Ascending, Descending)

namespace LocalData {

/// How one list is sorted and shown.
struct SortData
{
    std::string uniqueName;
    int index = 0;  ///< which of the labels is the sort key
    CommonSortOrderType sortOrderType{};
    int iconSizeIndex = 0;
    int tabIndex = 0;

    /// What the list can be sorted by.
    std::span<std::string_view const> Labels() const;
    bool IsAscending() const { return sortOrderType == CommonSortOrderType::Ascending; }

    void Save();

    FIELDS(SortData, uniqueName, index, sortOrderType, iconSizeIndex, tabIndex)
};

/// Each list has a name of its own; the table in the .cpp tells them all.
struct UserSortData : Record<UserSortData>
{
    static constexpr std::string_view FileName = "UserSortData";

    std::vector<std::shared_ptr<SortData>> sorts;

    /// The player's setting, or the list's usual one.
    static std::shared_ptr<SortData> Get(std::string_view list);

    FIELDS(UserSortData, sorts)
};

}

}
