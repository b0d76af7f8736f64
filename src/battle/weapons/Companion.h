// The little robot that walks beside its unit for the whole battle. A passive skill of a ZUR brings it along.
#pragma once

#include "battle/units/Motion.h"
#include "battle/weapons/Drone.h"
#include "framework/sound/SoundManagement.h"
#include "platform/world/Effect.h"

namespace ziz::Battle {

struct CompanionSetting;

class Companion
{
public:
    enum class Skill { Sweep, Mortar };

    Companion(ZurUnit& unit, Skill skill);
    /// Null unless the unit's ZUR has one.
    static std::unique_ptr<Companion> Of(ZurUnit& unit);

    void Update(float seconds);
    /// While a pilot's skill holds the field, it is out of the way.
    void Hold(bool isHeld);
    /// Goes down with its unit.
    void Fall();
    /// Once, when it has fallen or the battle is over.
    void Leave();

private:
    /// Its feet throw up dust on its way back.
    void SetReturning(bool wanted);
    bool Walk(float seconds);
    void KeepTarget();
    bool Sees(Target const& enemy) const;
    void Shoot(float seconds);
    void ShootFrom(SceneObject* muzzle, Enemy& enemy);
    /// The nearest whom its skill reaches becomes its target.
    bool AimSkill();
    void StartSkill();
    /// False once it is over.
    bool SweepOn(float seconds);
    void FireMortar(Enemy& enemy);
    void Strike(Region const& region, glm::mat4 const& place, float life, int hits) const;
    bool Hit(Enemy& enemy, glm::vec3 from, bool isSkill) const;
    void Speak();
    glm::vec3 PlaceOf(SceneObject const* muzzle) const;

    ZurUnit& unit;
    CompanionSetting const& setting;
    Skill skill;
    DroneBody body;
    Motion motion;
    Ref<SceneObject> hands[2], cannon;
    std::vector<Ref<Effect>> steps;      ///< of its feet

    bool isReturning = false;
    Target target;
    float nextShot = 0, burst = 0, restsFor = 0;
    int shots = 0;

    float sinceSpeech = 0;
    Ref<Modules::SoundElement> voice;

    float sinceSkill = 0, sinceBuff = 0;
    float skillFor = 0, nextSweep = 0;
    bool hasSwept = false;
};

}
