// Where a pilot's skill goes: the player shows it with his finger while time is slow, or it finds its place by itself.
#pragma once

#include "app/backkey/BackKeyManager.h"
#include "battle/skills/SkillSlot.h"

namespace ziz::Battle {

class PilotAim
{
public:
    PilotAim(ZurUnit& unit, SkillSlot const& skill) : unit(unit), skill(skill) {}

    void StartChoice();
    enum class Choice { Open, Made, CalledOff };
    /// One frame of it. It stays open until the finger has been on the field, and has left it.
    Choice UpdateChoice();
    void EndChoice();
    bool IsChoosing() const { return isChoosing; }
    /// The battle goes on at its speed, and the player has his keys back.
    void Resume();
    /// The same without the skill: the led unit is to be seen again.
    void CallOff();

    void AimAt(glm::vec3 place);
    /// The unit looks where its skill goes.
    void Face() const;
    glm::vec3 Point() const { return point; }

    /// Marks whoever is in the region now.
    Targets const& LockInside();
    void Release();

private:
    void ShowRegion();
    void MoveRegion();
    void Highlight(bool isOn) const;
    glm::mat4 Place() const;

    ZurUnit& unit;
    SkillSlot const& skill;
    glm::vec3 point{0}, way{0, 0, 1};
    Targets inside;

    bool isChoosing = false, hasTouched = false, isHolding = false;
    Ref<SceneObject> region;
    std::optional<BackKeyBlock> keyBlock;
};

}
