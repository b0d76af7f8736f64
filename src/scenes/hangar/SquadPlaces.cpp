#include "scenes/hangar/SquadPlaces.h"

#include "app/scene/SceneManager.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

namespace {

LocalOrg PlaceOf(data::rt::Unit const& unit)
{
    auto const idOf = [](auto const& one) { return one ? one->Id() : 0; };
    return {.characterId = idOf(unit.character),
            .supportId = idOf(unit.supportCharacter),
            .zurId = idOf(unit.zur),
            .weaponId = unit.zur ? unit.zur->UserWeaponId() : 0};
}

}

Formation* OpenFormation()
{
    return SceneManager::Instance().GetViewModel<Formation>();
}

SquadPlaces::SquadPlaces()
{
    for (auto const& group : RuntimeData::Instance()->groups)
        std::ranges::transform(group.units, squads.emplace_back().begin(), PlaceOf);
    auto const* formation = OpenFormation();
    auto const number = size_t(formation ? formation->GetEditingGroupNumber() : 0);
    if (number < 1 || number > squads.size())
        return;
    edited = formation->GetLocalOrgs();
    squads[number - 1] = edited;
}

bool SquadPlaces::Find(int64_t LocalOrg::*member, int64_t id) const
{
    return id != 0 && std::ranges::any_of(squads, [&](Squad const& squad) { return std::ranges::count(squad, id, member) > 0; });
}

}
