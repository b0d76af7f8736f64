#pragma once

#include "framework/store/LocalData.h"
#include "platform/DateTime.h"

namespace ziz::LocalData {

/// The adverts that the player has closed.
struct UserAdvertiseData : Record<UserAdvertiseData>
{
    static constexpr std::string_view FileName = "UserAdvertiseData";

    struct UserAdvertiseSave
    {
        int id = 0;
        int64_t time = 0;        ///< of the last closing, in Unix seconds of the server
        bool doneToday = false;  ///< not to be shown again that day

        FIELDS(UserAdvertiseSave, id, time, doneToday)
    };

    std::vector<UserAdvertiseSave> advertiseSave;

    UserAdvertiseSave* GetAdvertiseSave(int advertiseId);
    void SaveAdvertise(int advertiseId, bool doneToday, DateTime now);
    bool IsDoneAdvertise(int advertiseId, DateTime now);

    FIELDS(UserAdvertiseData, advertiseSave)
};

}
