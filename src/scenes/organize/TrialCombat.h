// Practice with a unit that another player lends: the squads as they would be with it. None of this is ever saved.
#pragma once

#include "app/scene/argument/OrganizeSceneArgument.h"
#include "data/quest/LocalOrg.h"
#include "data/runtime/FollowUser.h"

namespace ziz {

struct TrialCombat
{
    explicit TrialCombat(OrganizeSceneArgument const& argument);

    std::shared_ptr<data::rt::FollowUser> user;
    OrganizeSceneArgument origin;  ///< how the squads were shown before, and are again in the end
    std::array<LocalOrgs, data::rt::Group::Count> squads;
    int group = 0;  ///< the squad that has the unit; 0 until the player has found a place for it

    void Place(int groupNumber, int place);
    /// The battle for practice. Then the squads are shown as they are now.
    static void Fight(std::shared_ptr<TrialCombat> trial);
};

}
