#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The events that were played on this device.
struct UserPlayedEventData : Record<UserPlayedEventData>
{
    static constexpr std::string_view FileName = "UserPlayedEventData";

    std::vector<int> playedEventIds;

    bool GetEventPlayed(int eventId) const { return std::ranges::find(playedEventIds, eventId) != playedEventIds.end(); }
    void SetEventPlayed(int eventId)
    {
        if (!GetEventPlayed(eventId))
            playedEventIds.push_back(eventId);
    }

    FIELDS(UserPlayedEventData, playedEventIds)
};

}
