// An enemy machine with a gun: it fires burst after burst while it comes nearer.
#pragma once

#include "battle/enemies/kinds/EnemyZur.h"

namespace ziz::Battle {

class GunZur final : public EnemyZur
{
public:
    GunZur(EnemyManager& side, EnemyStats const& stats);

    void Update() override;

private:
    struct Bullet
    {
        Ref<Effect> effect;
        glm::vec3 place{0}, way{0};
        float left = 0;          ///< seconds; 0 while it waits in the magazine
    };

    bool Fight() override;
    void BeginFight() override { shots = 0; }
    std::string_view Stance(bool isMoving) const override { return isMoving ? "GunAttack_Move" : "GunAttack_Idle"; }
    float PlayDead(DamageResult const& result) override;

    void Shoot(Bullet& bullet);
    void Fly(Bullet& bullet, float seconds);
    void End(Bullet& bullet);
    void EndAll();

    Ref<SceneObject> muzzle;
    std::vector<Bullet> bullets;
    size_t shots = 0;            ///< of this burst
    float sinceShot = 0;         ///< seconds of fighting
};

}
