#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The stories played at least once on this device.
struct UserPlayedAdvData : Record<UserPlayedAdvData>
{
    static constexpr std::string_view FileName = "UserPlayedAdvData";

    std::vector<int> playedAdvIds;

    bool Contains(int id) const { return std::ranges::find(playedAdvIds, id) != playedAdvIds.end(); }

    /// False if the story was played before.
    bool Apend(int id);

    FIELDS(UserPlayedAdvData, playedAdvIds)
};

}
