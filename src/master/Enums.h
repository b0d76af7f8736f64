// Numbers that master rows and the player's records share.
#pragma once

#include "platform/Enum.h"

namespace ziz {

ENUM(LockOnMode, None, AoeLockOn, MultiLockOn)
ENUM(ExtenddWaponConditonType, None, Probability, Count, Cooltime, Remaining)

}

namespace data::rt {

ENUM(SkillType, Pilot, Zur, ExtendWeapon, Passive)
ENUM(HoldType, Right, Left, Both)
ENUM(GripType, Overhand, Underhand)
ENUM(CharacterSkillEffectType, Interrupt, Replacement, Strengthen)

}
