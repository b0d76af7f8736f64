// Practice with a unit that another player lends: the squads as they would be with it. None of this is ever saved.
#pragma once

#include "data/quest/LocalOrg.h"
#include "data/runtime/FollowUser.h"
#include "framework/scene/SceneArgument.h"

namespace ziz {

struct TrialCombat
{
    explicit TrialCombat(std::shared_ptr<data::rt::FollowUser> lender);

    std::shared_ptr<data::rt::FollowUser> user;
    Modules::Scene::Argument page;  ///< on which the player saw his unit; null if he comes from elsewhere
    std::array<LocalOrgs, data::rt::Group::Count> squads;
    int group = 0;  ///< the squad that has the unit; 0 until the player has found a place for it

    void Place(int groupNumber, int place);
    /// The battle for practice. Then the squads are shown as they are now.
    static void Fight(std::shared_ptr<TrialCombat> trial);
};

}
