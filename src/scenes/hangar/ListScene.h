// What the scenes of the hangar's lists have in common.
#pragma once

#include "platform/content/Template.h"
#include "scenes/hangar/SquadPlaces.h"
#include "scenes/hangar/UnitList.h"

namespace ziz {

/// For the place of a squad that is being filled.
ListAim AimOf(OrganizeItem item);
void FillPlace(OrganizeItem item, int64_t id);

/// Before another unit is lent.
Task<bool> Confirm(std::string question);

/// The ZUR that carries a weapon, or null.
std::shared_ptr<data::rt::ZUR> CarrierOf(int64_t weaponId);
/// Protects a weapon, or lets it go again.
Task<> TurnWeaponLock(int64_t weaponId);

template <std::derived_from<UnitList> List>
List& OpenList(SceneObject& scene, std::string_view layout, int helpId)
{
    auto& list = LoadTemplate<List>(layout, scene);
    list.header->helpId = helpId;
    return list;
}

}
