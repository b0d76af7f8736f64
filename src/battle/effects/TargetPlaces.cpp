#include "battle/effects/TargetPlaces.h"

#include "battle/units/ZurUnit.h"

namespace ziz::Battle {

std::vector<glm::vec3> TargetPlaces(BattleContext const& battle, PlayerUnit const& unit)
{
    std::vector<glm::vec3> places;
    auto const add = [&](Targets const& targets) {
        for (auto const& target : targets)
            if (target && !target->IsDead())
                places.push_back(target->Position());
    };
    auto const& machine = static_cast<ZurUnit const&>(unit);
    for (auto const* skill : {&machine.skills.pilot, &machine.skills.zur})
    {
        if (places.empty() && skill->IsRunning())
            add(battle.lockOns.multi.Shown(unit.UnitNumber()));
        if (places.empty() && skill->IsRunning() && skill->MeansEnemies())
            add(skill->Meant());
    }
    if (places.empty())
        for (auto const& weapon : machine.weapons)
            if (weapon.IsUsing())
            {
                places.clear();      // of several the last one has its way
                add(battle.lockOns.multi.Shown(weapon.MarkOwner()));
                add(battle.lockOns.area.Locked(weapon.MarkOwner()));
            }
    if (places.empty())
        if (auto const* target = unit.MainTarget())
            places.push_back(target->Position());
    return places;
}

}
