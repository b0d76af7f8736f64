// The lancers of light: they mark a unit from afar, and after seven seconds burn whoever stands in their line.
#pragma once

#include "battle/enemies/EnemyBase.h"
#include "framework/sound/SoundManagement.h"

namespace ziz::Battle {

class AlienLaser final : public EnemyBase
{
public:
    AlienLaser(EnemyManager& side, EnemyStats const& stats, std::string_view model);

    void Reset(EnemyArrival const& wanted) override;
    void Update() override;
    void StopSE() override;

private:
    std::unique_ptr<EnemyAct> MakeAct(Master::EnemyActionSetRecord const& row) override;
    bool Move() override;
    bool Attackable() override;
    void Interrupted() override { HideMark(); }
    /// Paralysed, it only loses its aim.
    bool IsFrozen() const override { return battle.time.isSkillPause || (phase != EnemyActionPhase::Attack && IsHitStop()); }
    float PlayDead(DamageResult const& result) override;
    void Vanish() override;

    bool Fire();
    bool Burn();

    glm::vec3 Eye() const;
    /// The unit that its ray meets first on the way to another; null if something else stands there.
    PlayerUnit* FirstInLine(PlayerUnit const& wanted) const;
    /// Whether it has a unit in its line. If its target is covered, it takes the nearest one that isn't.
    bool Aim();

    void ShowMark();
    void HideMark();
    void EndBeam();

    PlayerUnit* warned = nullptr;
    bool isMarked = false, isHalfWay = false, isLastSecond = false;
    float burnFor = 0, nextHitAt = 0, nextHumAt = 0;
    Ref<Effect> mark, lastMark, charge, beam;
    Ref<Modules::SoundElement> sound;
};

}
