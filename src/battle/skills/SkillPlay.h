// One use of a skill, moment by moment, as its timeline in content/battle/skills tells.
#pragma once

#include "battle/skills/SkillAttacks.h"
#include "battle/skills/SkillMove.h"
#include "platform/world/Effect.h"
#include "platform/world/Timeline.h"

namespace ziz::Battle {

class SkillPlay
{
public:
    SkillPlay(ZurUnit& unit, CalcSkillType kind) : attacks(unit, kind), unit(unit), kind(kind) {}

    void Start(Master::SkillProgramRecord const& program, SkillAim aim);
    void Stop();
    /// One frame. False once it has ended and nothing that it shot flies any more.
    bool Update(float seconds);
    /// Its unit still moves for it.
    bool IsActing() const;
    float Age() const { return age; }

private:
    struct Receiver
    {
        std::string_view name;
        void (*answer)(SkillPlay& play, TimelineEvent const& event);
    };
    static Receiver const receivers[];

    void Begin(TimelineClip const& clip);
    void ShowClip(TimelineClip const& clip);
    void EndEffects();
    void PlayStartSound(float from);
    void ShowEffect(ZURSkillShowEffectParam const& param);
    void Dash(glm::vec3 distance, float duration, int sound);
    glm::vec3 DashGoal() const;
    void MoveTarget(ZURSkillMoveTargetParam const& param);
    Enemy* Choose(SkillMoveTarget target) const;
    void TurnBy(float degrees, bool isWorld);
    void TurnToEnemy();
    void ApplyBuffs(bool isBuff);

    SkillAttacks attacks;
    ZurUnit& unit;
    CalcSkillType kind;
    Master::SkillProgramRecord const* program = nullptr;
    std::shared_ptr<Timeline const> timeline;
    SkillAim aim;
    SkillMove move{unit};
    Ref<Modules::SoundElement> startSound;
    glm::vec3 startPlace{0};
    std::optional<glm::vec3> dashed;     ///< how far, as the unit sees it
    float age = 0;
    struct Shown
    {
        Ref<Effect> effect;
        float until;                 ///< on the timeline
    };
    std::vector<Shown> shown;
    bool hasMovedCamera = false;     ///< and not brought it back yet
};

}
