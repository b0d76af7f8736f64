// The two active skills of a unit, and who decides when they are used.
#pragma once

#include "battle/skills/PilotAim.h"

namespace ziz::Battle {

class UnitSkills
{
public:
    explicit UnitSkills(ZurUnit& unit);
    ~UnitSkills();

    SkillSlot pilot, zur;
    bool isZurLate = false;          ///< the ZUR's skill misses the next frame

    void Update();
    void NoticeAttack(int remaining);
    void NoticeHit();
    /// Whatever runs ends, and nobody is held any longer.
    void Stop();
    /// The nearest of those whom the running skill means; null without one.
    IDamageApplicable* MainTarget() const;

    // The pilot's skill by hand: the player drags its region and lets go.
    bool CanChoose() const;
    void Choose();
    void Cancel();
    bool IsChoosing() const { return aim.IsChoosing(); }
    bool IsCutIn() const { return isCutIn; }
    /// It aims, or strikes where it looks: nothing else turns the unit.
    bool HoldsHeading() const { return IsChoosing() || isCutIn || pilot.HoldsHeading() || zur.HoldsHeading(); }

private:
    bool MeansAnyoneNow() const;
    void UpdateChoice();
    void ShowCutIn();
    void RunPilots();
    void UpdatePilots(float seconds);
    void LookAtTargetOf(SkillSlot const& slot) const;
    void UseByItself();
    bool UsePilots();
    void UseZurs();
    bool IsStillGathering(SkillSlot& slot, Targets const& found);
    Targets Found(SkillSlot const& slot) const;

    ZurUnit& unit;
    PilotAim aim;
    bool isCutIn = false;
    std::shared_ptr<bool> isAlive = std::make_shared<bool>(true);
};

}
