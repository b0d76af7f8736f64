// The player's units in a battle: who leads, who follows where, and when the battle is lost.
#pragma once

#include "battle/skills/ZurSkillTurns.h"
#include "battle/units/Areas.h"
#include "battle/units/AvoidanceJump.h"
#include "battle/units/AvoidanceStocks.h"
#include "battle/units/Shots.h"
#include "battle/units/ZurUnit.h"

namespace ziz::Battle {

class Squad final : public UnitRoster
{
public:
    explicit Squad(BattleContext& battle);
    ~Squad() override;

    Task<> Init(std::vector<UnitStats> const& squad) override;
    void StartActionSetDestination(glm::vec3 destination, std::function<void()> arrived) override;
    void StartActionUpdate() override;
    void Update() override;

    Units const& ActiveUnits() const override { return active; }
    Units const& AllUnits() const override { return all; }
    PlayerUnit* LastDeadUnit() const override { return lastDead; }

    bool IsActivatedSkill() const override { return holder != nullptr; }
    bool IsAnyoneSelectRegion() const override;

    void ChangePlayCharacter(int unitNumber) override;
    void Pause() override { isPaused = true; }
    void Resume() override { isPaused = false; }
    void Stop() override;

    std::vector<bool> AvoidanceJumps() const override { return avoidances.RunningOut(); }
    void UseAvoidance(AvoidanceChosen chosen) override { jump.Open(avoidances.Radius(), std::move(chosen)); }
    void CancelAvoidance() override { jump.Close(); }
    void UpdateUsedAvoidanceSkill(int abnormalId) override { avoidances.Spend(abnormalId); }
    void MoveAvoidancePosition(glm::vec3 place) override { jump.Start(place); }
    bool IsAvoidanceMoving() const override { return jump.IsRunning(); }
    bool IsExistDeadAvoidSkill() const override { return avoidances.KeepsOfFallen(); }

    // For the units
    BattleContext& Battle() const { return battle; }
    ZurUnit* Leader() const;
    /// Where a follower belongs, as seen from there.
    glm::vec3 FormationPlace(ZurUnit const& unit, glm::vec3 leader) const;
    float SpeedOf(ZurUnit const& unit) const;
    /// How far from enemies a unit keeps that moves by itself, and whether anyone is ready for close combat.
    float KeepDistance() const { return keepDistance; }
    bool HasBlades() const { return hasBlades; }
    /// While a pilot's skill runs, everyone else stands still. Null lets them go on.
    void HoldForSkill(ZurUnit const* user);
    bool IsHolding(ZurUnit const& user) const { return holder == &user; }
    bool IsAnyoneRunsZurSkill() const;
    bool IsAnyPilotGathering() const;
    void NoticeDead(ZurUnit& unit);

    ZurSkillTurns zurTurns;
    Shots shots;
    Areas areas;
    AvoidanceStocks avoidances;
    AvoidanceJump jump{*this};

private:
    void UpdateKeepDistance();
    void UpdateAvoidances();
    void EndAfterDeath(ZurUnit& unit);
    void SetLeader(ZurUnit const* leader);

    BattleContext& battle;
    std::vector<std::unique_ptr<ZurUnit>> units;
    Units all, active;
    PlayerUnit* lastDead = nullptr;
    ZurUnit const* holder = nullptr;
    bool isPaused = false, wasHeld = false;
    float baseSpeed = 0, followSpeed = 0;
    float keepDistance = 50;
    bool hasBlades = false;

    std::optional<glm::vec3> startPlace;
    std::function<void()> startArrived;
};

}
