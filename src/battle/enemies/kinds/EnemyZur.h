// A machine like the player's own, with a gun: it circles while it reloads, comes near and fires a burst.
#pragma once

#include "battle/effects/ZurEffects.h"
#include "battle/enemies/EnemyBase.h"

namespace ziz::Battle {

class EnemyZur final : public EnemyBase
{
public:
    EnemyZur(EnemyManager& side, EnemyStats const& stats);

    void Reset(EnemyArrival const& wanted) override;
    void Update() override;

private:
    struct Bullet
    {
        Ref<Effect> effect;
        glm::vec3 place{0}, way{0};
        float left = 0;          ///< seconds; 0 while it waits in the magazine
    };

    std::unique_ptr<EnemyAct> MakeAct(Master::EnemyActionSetRecord const& row) override;
    bool Interval() override;
    void ShowMovement() override;
    void PlayDamage(DamageResult const& result) override;
    float PlayDead(DamageResult const& result) override;

    bool Fire();
    void Shoot(Bullet& bullet);
    void MoveBullets(float seconds);
    void End(Bullet& bullet);
    void Circle();

    std::optional<ZurEffects> effects;
    Ref<SceneObject> muzzle;
    std::vector<Bullet> bullets;
    size_t shots = 0;            ///< of this burst
    float nextShotIn = 0;
    std::optional<float> circleAt;   ///< angle around the middle of the field
    bool isMoving = false;
};

}
