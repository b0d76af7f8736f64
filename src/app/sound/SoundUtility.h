// The sounds of buttons, windows and screen actions, by kind.
#pragma once

#include "platform/Enum.h"
#include "platform/Event.h"

namespace ziz {

ENUM(SEType, None, Touch, Open, Confirm, Reject, Warning, HomeButton, BackButton, HelpButton, FilterButton, SortButton,
     SortOrderButton, ChangeIconSizeButton, Lock, Unlock, Reinforcement, ZurAnimation, ZurReroll, ZurEquipWeapon,
     ZurDisassembly, OpenWeaponParameter, OpenShopTop, OpenShop, PurchaseCompleted)

namespace SoundUtility {

/// The sound player listens.
inline Event<SEType> onPlaySE;

inline void PlaySE(SEType type)
{
    if (type != SEType::None)
        onPlaySE.Send(type);
}

}

}
