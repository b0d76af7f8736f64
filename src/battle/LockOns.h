// Who is locked on by skills and extended weapons. They read their targets back from here; the HUD only draws it.
#pragma once

#include "battle/Fighters.h"

namespace ziz::Battle {

enum class LockPhase
{
    Empty,
    Waiting,  ///< locked, waits for its hit
    Hit,      ///< hit, waits for its turn to show it
    HitShown
};

struct LockOn
{
    LockPhase phase = LockPhase::Empty;
    int owner = 0;        ///< whose skill or weapon; never 0 while it holds
    Target target;
    glm::vec3 position{0};  ///< where the target was last seen
    int shots = 0;        ///< how many are aimed at it
    int maxShots = 0;     ///< of its owner on all targets together
    bool isQueued = false;  ///< its marker will show when its turn comes
    bool isShown = false;
    float shownFor = 0;   ///< seconds of real time since its marker, or its hit, showed
};

/// Times that the markers keep, in seconds of real time.
struct LockOnTimes
{
    float revealDelay = 0.08f;   ///< from one marker to the next
    float areaHitDelay = 0.16f;  ///< from one hit to the next in an area
    float hitDuration = 0.5f;
};

/// Several targets, each with a number of shots: missiles and drones.
class MultiLockOns
{
public:
    static constexpr size_t Slots = 100;

    explicit MultiLockOns(LockOnTimes times) : times(times) {}

    /// Shares out `maxShots`, the nearest first and no more than `maxPerTarget` each. The owner's other locks end.
    void Register(Targets targets, glm::vec3 from, int owner, int maxPerTarget, int maxShots);
    void Hit(Target const& target, int owner);
    void Release(Targets const& targets, int owner);
    /// Whoever locked it. One that is being hit shows it to the end, unless forced.
    void ReleaseTarget(Target const& target, bool force = false);
    /// What shows; 0 stands for every owner.
    void ReleaseAll(int owner = 0);

    /// Each target once for each shot.
    Targets Shots(int owner) const;
    /// Each target once if its marker shows, or as often as shots are aimed at it.
    Targets Shown(int owner, bool forEachShot = false) const;
    /// Whoever has gathered targets for so long may go on: not all its markers show yet.
    bool MayGather(int owner, int maxShots, float seconds) const;

    void Update(float realSeconds, bool isCutInActive);
    std::span<LockOn const> All() const { return slots; }

private:
    void Lock(Target const& target, int owner, int shots, int maxShots);
    LockOn* FindEmpty();
    void Reveal();

    LockOnTimes times;
    std::array<LockOn, Slots> slots;
    size_t lastGiven = Slots - 1;
    size_t lastRevealed = 0;
    float delay = 0;
};

/// Everyone in a skill's region.
class AreaLockOns
{
public:
    static constexpr size_t Slots = 80;

    explicit AreaLockOns(LockOnTimes times) : times(times) {}

    /// Whoever is not among them is no longer locked.
    void Register(Targets const& targets, int owner);
    void Hit(Target const& target);
    void Release(Targets const& targets, int owner);
    void ReleaseTarget(Target const& target, bool force = false);
    void ReleaseAll() { slots.fill({}); }

    /// 0 stands for every owner.
    Targets Locked(int owner) const;

    void Update(float realSeconds, bool isCutInActive);
    std::span<LockOn const> All() const { return slots; }

private:
    LockOnTimes times;
    std::array<LockOn, Slots> slots;
    float delay = 0;
};

struct LockOns
{
    explicit LockOns(LockOnTimes times) : times(times), multi(times), area(times) {}

    LockOnTimes times;
    MultiLockOns multi;
    AreaLockOns area;

    void Update(float realSeconds, bool isCutInActive)
    {
        area.Update(realSeconds, isCutInActive);
        multi.Update(realSeconds, isCutInActive);
    }
    /// A skill or weapon that marks so has hit somebody. Others leave his marks.
    void Hit(Target const& target, LockOnMode mode);
    /// Also those that would have shown only later.
    void ReleaseAll() { *this = LockOns(times); }
};

}
