// Notices that several screens show in the same words. `WindowUtility::Show(Notice::PossessionLimit)` can be awaited or not.
#pragma once

#include "app/window/GeneralWindow.h"

namespace ziz {

enum class Notice
{
    ShopMaintenance,
    ShopClosed,  ///< for good
    OmitItem,
    NoZurSelected,
    Locked,
    ZurWithoutWeapon,
    MaximumNumberOfFollows,
    MaximumNumberOfFollowers,
    AlreadyFollowed,
    PossessionLimit,
    StaminaRecovery,
    AutoFormation,
    AutoRecycleSettingChange,
    SquadIsOut,  ///< on a quest
    TowersLocked,
};

namespace WindowUtility {

Task<> Show(Notice notice);
/// What only one screen has to say.
Task<> Tell(std::string text);

/// Asks for a download of so many bytes, and refuses it if there is no room for them.
Task<bool> ConfirmDownload(std::string reason, int64_t size);

}

}
