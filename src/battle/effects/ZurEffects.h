// What a ZUR throws up while it fights, friend or enemy: burners, dust, sparks, muzzle fire, and its end.
#pragma once

#include "battle/Fighters.h"
#include "platform/graphics/Color.h"
#include "platform/world/Effect.h"

namespace ziz::Battle {

class BattleContext;

class ZurEffects
{
public:
    /// The machine has its model. It may end earlier.
    ZurEffects(BattleContext& battle, SceneObject& machine);

    /// Once a frame.
    void Update(float seconds, bool isMoving);

    void MoveStart(glm::vec3 way);
    void MoveEnd();
    void BurnersOn();
    void BurnersOff();
    /// At the feet, for two seconds. A machine that stands has them once it moves, if it does so in that time.
    void GroundSparks(bool isOn);

    void GunFire(SceneObject& muzzle);
    /// The way of a blade with an element. `degrees` turn it around the machine's middle.
    void Slash(AttributeEffect element, glm::vec3 degrees, float scale);

    void Damage(bool isCut);
    void Barrier();
    void LandOnBack();
    void StartGetUp();
    void LandFromGetUp();

    void Dead();
    void HideExplosion();

private:
    void ShowSparks();

    BattleContext& battle;
    Ref<SceneObject> machine;
    Color glow = White;
    std::vector<Ref<Effect>> burners, sparks;
    Ref<Effect> smoke, explosion;
    bool areBurnersOn = false;
    float sparksFor = 0, sparksWaitFor = 0;
};

}
