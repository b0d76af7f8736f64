#pragma once

#include "framework/store/LocalData.h"
#include "master/Enums.h"

namespace ziz::LocalData {

/// The tabs that were shown last.
struct UserUIData : Record<UserUIData>
{
    static constexpr std::string_view FileName = "UserUIData";

    QuestType questDisplayMode = QuestType::Main;
    MissionType missionDisplayMode = MissionType::Daily;

    FIELDS(UserUIData, questDisplayMode, missionDisplayMode)
};

}
