#include "battle/LockOns.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

bool IsBeingHit(LockOn const& lock) { return lock.phase == LockPhase::Hit || lock.phase == LockPhase::HitShown; }

bool Contains(Targets const& targets, LockOn const& lock) { return std::ranges::find(targets, lock.target) != targets.end(); }

template <class Test>
LockOn* First(std::span<LockOn> slots, Test test)
{
    auto found = std::ranges::find_if(slots, [&](LockOn const& lock) { return lock.phase != LockPhase::Empty && test(lock); });
    return found == slots.end() ? nullptr : &*found;
}

/// A hit shows to its end.
void Release(LockOn& lock, bool force)
{
    if (force || !IsBeingHit(lock))
        lock = {};
}

void Follow(std::span<LockOn> slots, float realSeconds, float hitDuration)
{
    for (auto& lock : slots)
    {
        if (lock.phase == LockPhase::Empty)
            continue;
        if (lock.target)
            lock.position = lock.target->Position();
        lock.shownFor += realSeconds;
        if (lock.phase == LockPhase::HitShown && lock.shownFor >= hitDuration)
            lock = {};
    }
}

/// The next hit in line shows. Who is gone before that leaves.
bool ShowHit(std::span<LockOn> slots)
{
    while (auto* lock = First(slots, [](LockOn const& each) { return each.phase == LockPhase::Hit; }))
    {
        if (lock->target)
        {
            lock->phase = LockPhase::HitShown;
            lock->shownFor = 0;
            return true;
        }
        *lock = {};
    }
    return false;
}

}

void MultiLockOns::Register(Targets targets, glm::vec3 from, int owner, int maxPerTarget, int maxShots)
{
    std::erase_if(targets, [](Target const& target) { return !target; });
    std::ranges::stable_sort(targets, {}, [&](Target const& target) { return glm::distance2(target->Position(), from); });

    for (auto& lock : slots)
        if (lock.owner == owner && !IsBeingHit(lock) && !Contains(targets, lock))
            lock = {};

    if (targets.empty() || std::ranges::find(slots, LockPhase::Empty, &LockOn::phase) == slots.end())
        return;
    int const each = maxShots / int(targets.size());
    int left = maxShots % int(targets.size());
    for (auto const& target : targets)
        Lock(target, owner, std::min(each + (left-- > 0), maxPerTarget), maxShots);
}

void MultiLockOns::Lock(Target const& target, int owner, int shots, int maxShots)
{
    auto* lock = First(slots, [&](LockOn const& each) { return each.owner == owner && each.target == target; });
    if (lock && lock->shots == shots)
        return;
    if (shots <= 0)
    {
        if (lock)
            *lock = {};
        return;
    }

    if (!lock)
    {
        // The latest owner's marker shows, the others keep their lock.
        for (auto& other : slots)
            if (other.phase == LockPhase::Waiting && other.target == target)
                other.isShown = other.isQueued = false;

        lock = FindEmpty();
        if (!lock)
            return;
        *lock = {.phase = LockPhase::Waiting, .owner = owner, .target = target, .position = target->Position()};
    }
    lock->shots = shots;
    lock->maxShots = maxShots;
    if (!IsBeingHit(*lock))
    {
        lock->isQueued = true;
        lock->isShown = false;
    }
}

LockOn* MultiLockOns::FindEmpty()
{
    for (size_t step = 1; step <= Slots; ++step)
    {
        size_t const place = (lastGiven + step) % Slots;
        if (slots[place].phase != LockPhase::Empty)
            continue;
        lastGiven = place;
        return &slots[place];
    }
    return nullptr;
}

void MultiLockOns::Hit(Target const& target, int owner)
{
    auto* lock = First(slots, [&](LockOn const& each) { return each.target == target && (owner == 0 || each.owner == owner); });
    if (!lock || lock->phase != LockPhase::Waiting)
        return;
    lock->phase = LockPhase::Hit;
    lock->isShown = true;
    lock->isQueued = false;
}

void MultiLockOns::Release(Targets const& targets, int owner)
{
    for (auto const& target : targets)
        if (auto* lock = First(slots, [&](LockOn const& each) { return each.owner == owner && each.target == target; }))
            Battle::Release(*lock, false);
}

void MultiLockOns::ReleaseTarget(Target const& target, bool force)
{
    for (auto& lock : slots)
        if (lock.phase != LockPhase::Empty && lock.target == target)
            Battle::Release(lock, force);
}

void MultiLockOns::ReleaseAll(int owner)
{
    for (auto& lock : slots)
        if ((owner == 0 || lock.owner == owner) && !lock.isQueued)
            lock = {};
}

Targets MultiLockOns::Shots(int owner) const
{
    Targets shots;
    for (auto const& lock : slots)
        if (lock.phase != LockPhase::Empty && lock.owner == owner && lock.target)
            for (int shot = 0; shot < lock.shots && int(shots.size()) < lock.maxShots; ++shot)
                shots.push_back(lock.target);
    return shots;
}

Targets MultiLockOns::Shown(int owner, bool forEachShot) const
{
    Targets shown;
    for (auto const& lock : slots)
        if (lock.phase == LockPhase::Waiting && lock.owner == owner && lock.isShown && lock.target)
            shown.insert(shown.end(), forEachShot ? size_t(lock.shots) : 1, lock.target);
    return shown;
}

bool MultiLockOns::MayGather(int owner, int maxShots, float seconds) const
{
    constexpr float MostTime = 3;
    return seconds < MostTime && int(Shown(owner).size()) != maxShots;
}

void MultiLockOns::Reveal()
{
    for (size_t step = 0; step < Slots; ++step)
    {
        size_t const place = (lastRevealed + step) % Slots;
        auto& lock = slots[place];
        if (!lock.isQueued)
            continue;
        lock.isQueued = false;
        lock.isShown = true;
        lock.shownFor = 0;
        lastRevealed = place;
        delay = times.revealDelay;
        return;
    }
}

void MultiLockOns::Update(float realSeconds, bool isCutInActive)
{
    if (delay <= 0)
        Reveal();
    else if (!isCutInActive)
        delay -= realSeconds;

    ShowHit(slots);
    Follow(slots, realSeconds, times.hitDuration);
}

void AreaLockOns::Register(Targets const& targets, int owner)
{
    for (auto& lock : slots)
        if (!IsBeingHit(lock) && !Contains(targets, lock))
            lock = {};

    for (auto const& target : targets)
    {
        if (!target || First(slots, [&](LockOn const& each) { return each.owner == owner && each.target == target; }))
            continue;
        auto empty = std::ranges::find(slots, LockPhase::Empty, &LockOn::phase);
        if (empty == slots.end())
            return;
        *empty = {.phase = LockPhase::Waiting, .owner = owner, .target = target, .position = target->Position(), .isShown = true};
    }
}

void AreaLockOns::Hit(Target const& target)
{
    auto* lock = First(slots, [&](LockOn const& each) { return each.target == target; });
    if (lock && lock->phase == LockPhase::Waiting)
        lock->phase = LockPhase::Hit;
}

void AreaLockOns::Release(Targets const& targets, int owner)
{
    for (auto& lock : slots)
        if (lock.phase != LockPhase::Empty && lock.owner == owner && Contains(targets, lock))
            Battle::Release(lock, false);
}

void AreaLockOns::ReleaseTarget(Target const& target, bool force)
{
    for (auto& lock : slots)
        if (lock.phase != LockPhase::Empty && lock.target == target)
            Battle::Release(lock, force);
}

Targets AreaLockOns::Locked(int owner) const
{
    Targets locked;
    for (auto const& lock : slots)
        if (lock.phase != LockPhase::Empty && (owner == 0 || lock.owner == owner) && lock.target)
            locked.push_back(lock.target);
    return locked;
}

void AreaLockOns::Update(float realSeconds, bool isCutInActive)
{
    if (delay <= 0)
        delay = ShowHit(slots) ? times.areaHitDelay : 0;
    if (!isCutInActive)
        delay = std::max(delay - realSeconds, 0.0f);
    Follow(slots, realSeconds, times.hitDuration);
}

void LockOns::Hit(Target const& target, LockOnMode mode)
{
    if (mode == LockOnMode::AoeLockOn)
        area.Hit(target);
    else if (mode == LockOnMode::MultiLockOn)
        multi.Hit(target, 0);
}

}
