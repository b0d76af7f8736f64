// What fighters show to each other, to cameras and to the HUD, whoever builds them.
#pragma once

#include "master/Enums.h"
#include "platform/SceneObject.h"
#include "rules/DamageResult.h"

namespace ziz::Battle {

/// Anything that can be hit: a unit or an enemy. It lives as long as its battle, but may serve as another enemy
/// after its death: keep it as a Target.
class IDamageApplicable
{
public:
    virtual ~IDamageApplicable() = default;

    virtual std::string const& ObjectName() const = 0;
    virtual AttributeType Attribute() const = 0;
    virtual int AttributeCoef() const = 0;
    virtual int CurrentHp() const = 0;
    virtual int MaxHp() const = 0;
    float HpShare() const { return float(CurrentHp()) / float(std::max(MaxHp(), 1)); }

    virtual glm::vec3 Position() const = 0;
    /// Of its model, which may leave the ground.
    virtual glm::vec3 ModelPosition() const { return Position(); }
    virtual glm::vec3 Forward() const = 0;
    virtual float Radius() const = 0;
    /// Null in a battle that nobody sees.
    virtual SceneObject* Object() const { return nullptr; }
    /// On some camera's picture.
    virtual bool IsVisible() const { return false; }

    /// Returns what became of the hit: all zero if nothing did.
    virtual DamageResult ApplyDamage(DamageResult result) = 0;

    virtual bool IsKnockDown() const = 0;
    virtual bool IsDead() const = 0;
    /// Dead and out of sight.
    virtual bool IsFinish() const = 0;
    virtual bool IsNotTargeted() const = 0;

    /// Another number for each life.
    virtual int LifeNumber() const = 0;
};

/// Who is aimed at. Reads as none once that life has ended and another has begun.
class Target
{
public:
    Target() = default;
    Target(std::nullptr_t) {}
    Target(IDamageApplicable* fighter) : fighter(fighter), life(fighter ? fighter->LifeNumber() : 0) {}
    Target(IDamageApplicable& fighter) : Target(&fighter) {}

    IDamageApplicable* Get() const { return fighter && fighter->LifeNumber() == life ? fighter : nullptr; }
    IDamageApplicable* operator->() const { return Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(Target const&) const = default;

private:
    IDamageApplicable* fighter = nullptr;
    int life = 0;
};

using Targets = std::vector<Target>;

/// What a mecha is doing, a unit's as well as an enemy's.
class IZURStatus
{
public:
    virtual ~IZURStatus() = default;

    virtual bool IsAttack() const = 0;
    virtual bool IsCooling() const = 0;
    virtual bool IsMoving() const = 0;
    virtual bool IsEnableCharacterSkill() const = 0;
    virtual bool IsEnableZurSkill() const = 0;
    virtual bool IsRestrictAttack() const = 0;
    virtual bool IsRestrictMove() const = 0;
    virtual bool IsEnableExpandWeapon() const = 0;

    /// Where things are hung on its model. Null in a battle that nobody sees.
    virtual SceneObject* ModelChest() const { return nullptr; }
    virtual SceneObject* ModelCenter() const { return nullptr; }
};

/// Which of the player's units it is.
class IPCStatus
{
public:
    virtual ~IPCStatus() = default;

    /// Its place in the squad, from 1. Everyone names a unit by it.
    virtual int UnitNumber() const = 0;
    /// Its place in the formation: 0 leads, 1 to 3 follow, -1 has none.
    virtual int LiveId() const = 0;
    /// The player leads it.
    virtual bool IsPosession() const = 0;
    /// What a defence battle is about. It neither moves nor falls over.
    virtual bool IsGate() const = 0;
};

}
