#include "scenes/hangar/SquadPlaces.h"

#include "app/scene/SceneManager.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

Formation* OpenFormation()
{
    return SceneManager::Instance().GetViewModel<Formation>();
}

SquadPlaces::SquadPlaces()
{
    for (auto const& group : RuntimeData::Instance()->groups)
        squads.push_back(LocalOrgsOf(group.units));
    auto const* formation = OpenFormation();
    auto const number = size_t(formation ? formation->GetEditingGroupNumber() : 0);
    if (number < 1 || number > squads.size())
        return;
    edited = formation->GetLocalOrgs();
    squads[number - 1] = edited;
}

int64_t SquadPlaces::ZurWith(int64_t weaponId) const
{
    for (auto const& squad : squads)
        for (auto const& place : squad)
            if (place.weaponId == weaponId)
                return place.zurId;
    return 0;
}

bool SquadPlaces::Find(int64_t LocalOrg::*member, int64_t id) const
{
    return id != 0 && std::ranges::any_of(squads, [&](LocalOrgs const& squad) { return std::ranges::count(squad, id, member) > 0; });
}

}
