#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// Which account is current on this device.
struct CurrentUserData : Record<CurrentUserData, LoadDirectoryType::BaseDirectory>
{
    static constexpr std::string_view FileName = "CurrentUserData";

    std::string uuid;
    bool termsConfirm = false;
    int64_t lastLoginBonusDate = 0;

    FIELDS(CurrentUserData, uuid, termsConfirm, lastLoginBonusDate)
};

}
