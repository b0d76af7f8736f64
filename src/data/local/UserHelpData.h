#pragma once

#include "framework/store/LocalData.h"

#include <bitset>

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

    /// Whether the player has opened this topic of `HelpListMaster` since the program began.
    bool IsViewed(int helpId) const;
    void SetViewed(int helpId, bool isViewed);

    FIELDS(UserHelpData, helpReadInfos)

private:
    std::bitset<256> viewed;
};

}
