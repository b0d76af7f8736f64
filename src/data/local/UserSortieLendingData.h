#pragma once

#include "data/user/CharacterRecords.h"
#include "data/user/MechaRecords.h"
#include "data/user/SocialRecords.h"
#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The unit that another player lends for the next sortie, with copies of his records: it is needed after a restart, too.
struct UserSortieLendingData : Record<UserSortieLendingData>
{
    static constexpr std::string_view FileName = "UserSortieLendingData";

    int groupNumber = 0;  ///< the squad and its slot that the unit takes; 0 for none
    int unitNumber = 0;
    int LendingUnitNumber = 0;  ///< the same of the last finished quest, for its results
    int LendingGroupNumber = 0;
    int64_t userId = 0;  ///< who lends it
    int64_t userCharacterId = 0;
    int64_t userSupportId = 0;
    int64_t userZurId = 0;
    bool isMutualFollow = false;
    bool isValid = false;  ///< it is part of the running sortie

    std::shared_ptr<data::user::UserFollow> userInfo;
    std::shared_ptr<data::user::UserCharacter> userCharacter, userSupport;
    std::shared_ptr<data::user::UserZur> userZur;
    std::shared_ptr<data::user::UserWeapon> userWeapon;

    /// Whether a unit is chosen.
    bool IsValid() const { return groupNumber != 0 && unitNumber != 0 && userId != 0 && userCharacterId != 0; }
    /// Whether it takes part in the running sortie.
    bool IsOut() const { return isValid && IsValid(); }

    /// Keeps the lender's profile, and what the results of the last quest need.
    void Clear();

    FIELDS(UserSortieLendingData, IsValid_, groupNumber, unitNumber, LendingUnitNumber, LendingGroupNumber, userId,
           userCharacterId, userSupportId, userZurId, isMutualFollow, isValid, userInfo, userCharacter, userSupport, userZur, userWeapon)

private:
    void OnSave() override { IsValid_ = IsValid(); }

    bool IsValid_ = false;  // only written, for whoever looks into the file
};

}
