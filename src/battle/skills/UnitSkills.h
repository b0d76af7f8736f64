// The two active skills of a unit, and who decides when they are used.
#pragma once

#include "battle/skills/SkillSlot.h"

namespace ziz::Battle {

class UnitSkills
{
public:
    explicit UnitSkills(ZurUnit& unit);
    ~UnitSkills();

    SkillSlot pilot, zur;

    void Update();
    void Answer(AnimationEvent const& event);
    void NoticeAttack(int remaining);
    void NoticeHit();
    /// Whatever runs ends, and nobody is held any longer.
    void Stop();

    // The pilot's skill by hand: the player drags its region and lets go.
    bool CanChoose() const;
    void Choose();
    void Cancel();
    bool isRefused = false;
    bool IsChoosing() const { return isChoosing; }
    bool IsCutIn() const { return isCutIn; }

private:
    void UpdateChoice();
    void EndChoice();
    void ShowCutIn();
    void RunPilots();
    void UseByItself();
    std::vector<Enemy*> Found(SkillSlot const& slot) const;
    /// Where the pilot's skill is aimed, and the marks on whoever is inside.
    glm::mat4 AimedPlace() const;
    Targets LockAimed();

    ZurUnit& unit;
    bool isChoosing = false, isCutIn = false;
    bool hasDragged = false;
    glm::vec3 aim{0};
    Ref<SceneObject> region;
    std::shared_ptr<bool> isAlive = std::make_shared<bool>(true);
};

}
