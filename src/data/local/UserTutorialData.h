#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The tutorial's gacha draw until its result is accepted.
struct UserTutorialData : Record<UserTutorialData>
{
    static constexpr std::string_view FileName = "UserTutorialData";

    int lastDrawGachaId = 0;
    int lastDrawGachaCount = 0;
    std::string drawCode;  ///< given by the server, sent back to accept

    FIELDS(UserTutorialData, lastDrawGachaId, lastDrawGachaCount, drawCode)
};

}
