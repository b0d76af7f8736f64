#pragma once

#include "data/user/CharacterRecords.h"
#include "data/user/MechaRecords.h"
#include "data/user/SocialRecords.h"
#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// A unit that another player lends for a sortie, with copies of his records.
struct LentUnit
{
    int groupNumber = 0;  ///< the squad and its slot that the unit takes; 0 for none
    int unitNumber = 0;
    int64_t userId = 0;  ///< who lends it
    int64_t userCharacterId = 0;
    int64_t userSupportId = 0;
    int64_t userZurId = 0;
    bool isMutualFollow = false;

    std::shared_ptr<data::user::UserFollow> userInfo;
    std::shared_ptr<data::user::UserCharacter> userCharacter, userSupport;
    std::shared_ptr<data::user::UserZur> userZur;
    std::shared_ptr<data::user::UserWeapon> userWeapon;

    /// Whether there is one.
    bool IsValid() const { return groupNumber != 0 && unitNumber != 0 && userId != 0 && userCharacterId != 0; }
};

/// The one that is out on the running quest: it is needed after a restart, too.
struct UserSortieLendingData : Record<UserSortieLendingData>, LentUnit
{
    static constexpr std::string_view FileName = "UserSortieLendingData";

    int LendingUnitNumber = 0;  ///< the same of the last finished quest, for its results
    int LendingGroupNumber = 0;

    /// An empty one, if nobody goes along.
    void SendOut(LentUnit const& unit) { static_cast<LentUnit&>(*this) = unit; }

    FIELDS(UserSortieLendingData, isValid, IsValid_, groupNumber, unitNumber, LendingUnitNumber, LendingGroupNumber, userId,
           userCharacterId, userSupportId, userZurId, isMutualFollow, userInfo, userCharacter, userSupport, userZur, userWeapon)

private:
    void OnSave() override { isValid = IsValid_ = IsValid(); }

    bool isValid = false, IsValid_ = false;  // only written, for whoever looks into the file
};

}
