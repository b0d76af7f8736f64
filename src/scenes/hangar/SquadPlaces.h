// Who serves where. The squad on screen counts as it is shown, saved or not.
#pragma once

#include "app/scene/ScreenContracts.h"

namespace ziz {

/// The squads, while they are loaded; or null.
Formation* OpenFormation();

class SquadPlaces
{
public:
    SquadPlaces();

    bool HasZur(int64_t id) const { return Find(&LocalOrg::zurId, id); }
    bool HasWeapon(int64_t id) const { return Find(&LocalOrg::weaponId, id); }
    /// The ZUR that carries it in a squad, saved or not; 0 if none does.
    int64_t ZurWith(int64_t weaponId) const;

    /// The one on screen; empty if there is none.
    LocalOrgs const& Edited() const { return edited; }

private:
    bool Find(int64_t LocalOrg::*member, int64_t id) const;

    std::vector<LocalOrgs> squads;
    LocalOrgs edited;
};

}
