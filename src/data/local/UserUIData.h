#pragma once

#include "framework/store/LocalData.h"
#include "master/Enums.h"

namespace ziz::LocalData {

/// The tabs that were shown last.
struct UserUIData : Record<UserUIData>
{
    static constexpr std::string_view FileName = "UserUIData";

    struct Tab
    {
        std::string bar;
        int index = 0;

        FIELDS(Tab, bar, index)
    };

    QuestType questDisplayMode = QuestType::Main;
    std::vector<Tab> tabs;

    /// Of this bar, or `otherwise`.
    int LastTab(std::string_view bar, int otherwise) const;
    /// Saves the record.
    void SetLastTab(std::string_view bar, int index);

    FIELDS(UserUIData, questDisplayMode, tabs)
};

}
