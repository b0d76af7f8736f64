// Numbers that master rows and the player's records share.
#pragma once

#include "platform/Enum.h"

namespace ziz {

/// RED beats GREEN, GREEN beats BLUE, BLUE beats RED.
ENUM(AttributeType, ALL, RED, GREEN, BLUE, NONE)

ENUM(Rarity, N = 1, R, SR, SSR, Random)
ENUM(Gender, Male = 1, Female, Other)
ENUM(WeaponMajorKind, None, Melee, Ranged)

/// What a reward, a drop or a price is made of.
ENUM(ItemContainerType, None, Character, Zur, Weapon, Item, Money, Dia, Skin, Subscription, Utility, Stamina, RecyclePoint,
     EventPoint, DiaPaid, ZurPoint)

ENUM(QuestKind, None, Main, Material, Ticket, Event, Tutorial, Hive, DefenseBattle, Bossrush)
ENUM(QuestType, None, Main, Ticket, Material, Ravozudu, RavozudUelected, Event, Mock, Tutorial, Hive, Bossrush)
ENUM(MissionType, Daily, Weekly, Onetime, Event, Beginner)

ENUM(LockOnMode, None, AoeLockOn, MultiLockOn)
ENUM(ExtenddWaponConditonType, None, Probability, Count, Cooltime, Remaining)

}

namespace ziz::Battle {

/// 0 to 7 are aliens.
ENUM(EnemyType, Invalid = -1, AlienT, AlienG, AlienD, AlienL, AlienS, AlienF, AlienH, AlienW, ZUR_Base_NoSkill_NoEXWeapon = 10)

}

namespace data::rt {

ENUM(SkillType, Pilot, Zur, ExtendWeapon, Passive)
ENUM(HoldType, Right, Left, Both)
ENUM(GripType, Overhand, Underhand)
ENUM(CharacterSkillEffectType, Interrupt, Replacement, Strengthen)

}
