// A weapon that gets ready while its unit fights with the normal one, and then acts by itself.
#pragma once

#include "battle/Fighters.h"
#include "master/mecha/ExtendedWeapon.h"

namespace ziz::Battle {

class Enemy;
class ZurUnit;

class ExtendedWeapon
{
public:
    /// `slot` is its place in the pilot's panel: 0 for the one that always comes with the weapon.
    ExtendedWeapon(ZurUnit& unit, Master::ExtendedWeaponRecord const& row, int slot);

    void Update(float seconds);
    /// A shot or a blow of the normal weapon.
    void NoticeAttack();
    void Stop();
    bool IsUsing() const { return state == State::Using; }

private:
    enum class State { Cooling, Waiting, Ready, Using };
    struct Kind;
    static Kind const kinds[];

    void Cool(float seconds);
    /// Whom it can hit now.
    std::vector<Enemy*> Found() const;
    void Use();
    void Fire();
    void Launch(Enemy& enemy);
    void Strike(Enemy& enemy, glm::vec3 from);
    void Burst(glm::vec3 place);

    ZurUnit& unit;
    Master::ExtendedWeaponRecord const& row;
    int slot;
    Kind const* kind;                ///< null for one that nobody knows: it never gets ready

    State state = State::Cooling;
    float coolTime, sinceBuff = 0;
    int attacks = 0;
    int left = 0;                    ///< shots or blows of this use
    float next = 0;
};

}
