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
    ZurEffects(BattleContext& battle, SceneObject& machine, bool isGate = false);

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
    /// It has got a barrier, and as long as that holds.
    void Barrier();
    void SwitchBarrier(bool isOn);
    void LandOnBack();
    void StartGetUp();
    void LandingSmoke();

    /// An ally is one of the player's whom he doesn't lead.
    void Dead(bool isAlly = false);

private:
    void ShowSparks();
    /// Where the edge of the picture is nearest to it; none if the player sees it.
    std::optional<glm::vec3> NearestEdge() const;

    BattleContext& battle;
    Ref<SceneObject> machine;
    bool const isGate;
    Color glow = White;
    std::vector<Ref<Effect>> burners, sparks;
    Ref<Effect> smoke, barrier;
    bool areBurnersOn = false;
    float sparksFor = 0, sparksWaitFor = 0;
};

/// What is heard of a blade; each motion of its combo, counted from 0, sounds otherwise.
void PlaySwing(BattleContext const& battle, int weaponKind, int motion);
/// Of a gun: shots sound a little different, one after the other.
void PlayShot(BattleContext const& battle, unsigned which);
/// Of armour that a blade or a bullet strikes.
void PlayStruck(BattleContext const& battle, bool isCut);

}
