#pragma once

#include "data/user/Record.h"
#include "data/user/RewardRecords.h"
#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The login bonuses received on the last day, as times of the server in Unix seconds and ids.
struct UserLoginbonusData : Record<UserLoginbonusData>
{
    static constexpr std::string_view FileName = "UserLoginbonusData";

    int64_t lastLoginbonusDate = 0;
    std::vector<int> lastLoginBonusIds;
    int64_t lastLoginbonusSlotDate = 0;
    std::vector<int> lastLoginBonusSlotIds;

    /// What home has yet to present. The file doesn't have it.
    data::user::Records<data::user::UserLoginBonusReward> unseen;
    data::user::Records<data::user::UserSlotLoginBonusResult> unseenSlots;

    /// These two save the record.
    void ClearIds();
    void ClearSlotIds();

    FIELDS(UserLoginbonusData, lastLoginbonusDate, lastLoginBonusIds, lastLoginbonusSlotDate, lastLoginBonusSlotIds)
};

}
