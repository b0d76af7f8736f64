// The enemies, as the flow of the battle, the player's units, the cameras and the HUD know them.
#pragma once

#include "battle/Fighters.h"
#include "rules/EnemyStats.h"

namespace ziz::Battle {

class EnemyDamageCalcParams;
class PlayerUnit;

/// How an enemy or a unit stands out while a pilot's skill is aimed and the field is dark. AsEver: the dark doesn't reach it.
ENUM(SkillHighlightType, None, InTargetRange, OutRange, AsEver)

class Enemy : public IDamageApplicable
{
public:
    virtual EnemyStats const& Stats() const = 0;
    virtual EnemyDamageCalcParams& Record() = 0;

    /// In front of it.
    virtual bool HasShield() const { return Stats().shield > 0; }
    /// An enemy's ZUR shows by its armour what hits it, and nothing of it splashes.
    bool IsArmoured() const { return Stats().type == EnemyType::ZUR_Base_NoSkill_NoEXWeapon; }
    /// A unit aims at it.
    virtual void LockedOn(IDamageApplicable& /*attacker*/) {}
    /// Whom it hits, or is about to, from where it stands. Null: nobody.
    virtual PlayerUnit* AimsAt() const { return nullptr; }

    /// Stands still for a hit stop, or goes on.
    virtual void NoticeStopEnemy(bool isStop, bool isMove) = 0;
    virtual void SetSkillRangeColor(SkillHighlightType) {}
};

/// What became of one spawner, for stories and progress.
struct SpawnerState
{
    int id = 0;
    int plannedCount = 0;
    int spawnCount = 0;
    int dieCount = 0;
    bool isEnded = false;
};

class EnemySide
{
public:
    virtual ~EnemySide() = default;

    virtual Task<> Init() = 0;
    /// The battle's scene is there.
    virtual void OnInitializeCompleted() {}

    virtual void Update() = 0;

    /// Those on the field, in the order in which they came.
    virtual std::vector<Enemy*> const& Enemies() const = 0;
    virtual std::span<SpawnerState const> Spawners() const = 0;

    /// Every spawner has sent all its enemies, and none of them lives.
    bool IsEnded() const { return std::ranges::all_of(Spawners(), &SpawnerState::isEnded); }
    int TotalSpawnCount() const;
    int TotalDieCount() const;

    virtual void NoticeStopAll(bool isStop) = 0;
    /// The battle is over.
    virtual void ForceStop() = 0;
    virtual void StopSE() {}
};

}
