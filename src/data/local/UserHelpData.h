#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// Which help the player has seen, and how many pages it had. It opens by itself when it has others.
struct UserHelpData : Record<UserHelpData>
{
    static constexpr std::string_view FileName = "UserHelpData";

    struct HelpReadInfo
    {
        int helpId = 0;
        int count = 0;

        FIELDS(HelpReadInfo, helpId, count)
    };

    std::vector<HelpReadInfo> helpReadInfos;

    /// True during the tutorial, which no help interrupts.
    bool GetReadInfo(int helpId, int count) const;
    /// Saves the record.
    void SetReadInfo(int helpId, int count);

    FIELDS(UserHelpData, helpReadInfos)
};

}
