// A small machine that comes when its weapon is used, fights beside its unit for a while, and leaves.
#pragma once

#include "battle/weapons/WeaponUse.h"

namespace ziz::Battle {

/// Its place, and what is seen of it there.
class DroneBody
{
public:
    DroneBody(BattleContext& battle, std::string_view model, glm::vec3 position, glm::vec3 forward);
    ~DroneBody();

    /// Straight on, and no farther. Its height is what it is told to keep.
    void MoveTo(glm::vec3 goal, float distance);
    void LookAlong(glm::vec3 way);
    void Show() const;
    void Hide();

    float DistanceTo(glm::vec3 place) const { return std::hypot(place.x - position.x, place.z - position.z); }
    /// The nearest enemy around it; null if nobody is so near.
    Enemy* FindNearest(float within) const;

    BattleContext& battle;
    glm::vec3 position, forward;
    float height;
    Ref<SceneObject> object;
};

/// Whether it can still be fought.
bool IsFit(Target const& target);

class DroneUse : public WeaponUse
{
public:
    explicit DroneUse(ExtendedWeapon& weapon);

    bool Update(float seconds) final;
    void Stop() final;

protected:
    /// One frame of its fight. False once it may leave.
    virtual bool Act(float seconds) = 0;
    bool IsTimeOver() const { return age > setting.lasts; }

    /// Stays where it is until its unit is too far away, and then flies back to it. True when it has come back.
    bool Follow(float seconds, float speed);
    void CallBack() { isReturning = true; }

    DroneBody body;

private:
    void Leave();

    float age = 0;
    std::optional<float> goneIn;     ///< since it has left
    bool isReturning = false;
};

}
