// What skills, their effects and their attacks are told by number. A number without a name is kept as it is.
#pragma once

#include "platform/Enum.h"

namespace ziz {

/// When an effect starts.
ENUM(SkillConditionKind,
     Always = 1, AttackCount, CoolTime, Ammo, Nationality, CriticalCount, StatusStackCount, HpValue, Start,
     AffectAbnormals, NotAffectAbnormals, AffectAttribute, NotAffectAttribute, Attribute, HitAttack,
     OperationOr = 998,   // when one of its children has passed
     OperationAnd = 999)  // when all of its children have passed

/// Whom an effect acts on.
ENUM(SkillTargetKind,
     Self = 1, Friend, LockOnTarget, AOETarget, AttackHitTarget, RedFriend, GreenFriend, BlueFriend, LeastHpFriend)

/// What an effect changes.
ENUM(SkillParameterKind,
     CriticalBuff = 1, CriticalHitRate, DamageBuff, DamageReduceBuff, AttributeChange, AttributeDamageBuff, AttackBuff,
     DefenseBuff, SpecialDefenseBuff, ApplyDamageBuff, SkillDamageBuff, PilotSkillDamageBuff, ZURSkillDamageBuff,
     ExWeaponDamageBuff, HPUp, HPRepaier, AttackSpeedBuff, ReloadBuff, FightingBuff, ShootingBuff, HitBuff, AvoidanceBuff,
     AllTypeBuff, AddDamage, BulletCountBuff, AttackRangeBuff, ActionDamageBuff, AttackTypeBuff, ReplacementTime,
     InhibitionTime, MoveSpeedBuff, AbnormalConditionGrantRateUp, AbnormalConditionTime, AbnormalStackUp, MultiLockonCount,
     BarrierByDamage, BarrierByHP, BarrierPenetrate, ShieldReduceBuff, ShieldPenetrate, DisappearFlyingObject,
     DisappearCount, DamageCount, DoTDamageBuff, DoTDamageReduceBuff, Paralysis, DoTDamage, ApplyAbnormal, LockonCount,
     AbnormalResistBuff, AddDamageCorrect, CancelAbnormalCondition, DoTDamagePerMaxHP, MeleeAttackSpeedBuff, MotionChange,
     WeakAttributeDamageBuff, ExtendedWeaponVorlakin, AttributeBarrierByHp, SkillCTSpeedBuff, EmergencyAvoidance,
     AttackMotionChange,
     NoOperation = 999)

/// Only the passive skills of enemies work in battle.
ENUM(EnemySkillCategory, CharacterSkill = 1, ZurSkill, PassiveSkill, ExtendedWeapon)

}

namespace ziz::Battle {

/// `regionRange` is a radius or a length, `regionWidth` the angle of a fan in degrees or the width of a rectangle.
ENUM(AttackRegionType, Circle, Fan, Rect, Touch, CenterRect)
ENUM(BulletType, Normal, Shrapnel, Penetration, ArmorPiercing, Diffuse, Exprosive, Boomerang, Bomb, LockOnMissile, EnergyBall)
ENUM(HomingType, None, TargetPos, TargetObject)

}

namespace ziz::Battle::Skill::Data {

ENUM(AttackAttributeType, Blow, SlashRight = 10, SlashLeft, SlashVertical, Spear = 20, Shoot = 1000, None = 9999)
ENUM(AttackColliderInitPosType, Zur, SelectPos, ExplosionPos)
ENUM(BulletControllerType, Normal, Missile, MissileContainer, PellvinMissile, MultiLock)
ENUM(ShootBulletPosType, Zur, GunHead)
ENUM(SkillConditionType, None, CoolTime, Count, NormalAttackCount, Remind)
ENUM(SkillControllerType, Normal, ReactiveArmor, SupportBombardmentRequest, AssaultArmor)
ENUM(SkillSelectType, SelectDirecton, SelectRegion, NonSelect)
ENUM(SkillType, Character, ZUR, All)
ENUM(ZurSkillEffectType, Interrupt, ChangeAttack, Replacement)

}
