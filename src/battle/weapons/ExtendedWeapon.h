// A weapon that gets ready while its unit fights with the normal one, and then acts by itself.
#pragma once

#include "battle/units/Shots.h"
#include "battle/weapons/WeaponSettings.h"
#include "platform/world/Region.h"

namespace ziz::Battle {

class WeaponUse;
class ZurUnit;

class ExtendedWeapon
{
public:
    /// `slot` is its place in the pilot's panel: 0 for the one that always comes with the weapon.
    ExtendedWeapon(ZurUnit& unit, Master::ExtendedWeaponRecord const& row, int slot);
    ~ExtendedWeapon();

    void Update(float seconds);
    /// A shot or a blow of the normal weapon.
    void NoticeAttack();
    /// Whatever it does ends, and it cools down.
    void Stop();
    bool IsUsing() const { return state == State::Using; }
    /// How much of its cool time is over, from 0 to 1.
    float Progress() const;
    size_t Slot() const { return size_t(slot); }

    // For its uses
    ZurUnit& unit;
    WeaponSetting const* setting;    ///< null for one that nobody knows: it never gets ready

    /// One of its shots, flying that way. Whoever says what it does on its way fires it.
    Shot NewShot(glm::vec3 from, glm::vec3 way) const;
    /// Where one of its shots ends, if they burst.
    void Burst(glm::vec3 place);
    /// Hits everyone who is in the region, as often as its setting says.
    void Strike(Region const& region, std::function<glm::mat4()> place, float life, bool isMelee);
    /// The first of its hits on this enemy, or a later one. False if it missed.
    bool Hit(Enemy& enemy, glm::vec3 from, bool isMelee, int number = 1) const;

    /// Marks whom it means, until its use ends.
    void Mark(std::vector<Enemy*> const& targets);
    /// Of its own marks, so that no other weapon takes them away.
    int MarkOwner() const;

private:
    enum class State { Cooling, Waiting, Ready, Using };

    void Cool(float seconds);
    bool IsForLater() const;
    void Use();
    bool StartsBuffs() const;
    void ReleaseMarks();

    Master::ExtendedWeaponRecord const& row;
    int slot;

    State state = State::Cooling;
    float coolTime, sinceBuff = 0;
    int attacks = 0;
    std::unique_ptr<WeaponUse> use;
    Targets marked;
};

}
