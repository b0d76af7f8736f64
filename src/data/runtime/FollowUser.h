// Another player, with the unit that he lends.
#pragma once

#include "data/runtime/PlayerResource.h"
#include "data/runtime/Unit.h"
#include "data/user/Tables.h"
#include "master/character/Experience.h"

namespace data::rt {

class FollowUser
{
public:
    /// His unit's records are in the list in which he stands.
    FollowUser(std::shared_ptr<UserFollow> record, ziz::UserFollowData const& list);

    std::shared_ptr<UserFollow> userData;
    /// Not valid if he lends none.
    Unit unit;

    int64_t UserId() const { return userData->userId; }
    Master::PlayerExpRecord const& expData() const;
    int Level() const { return expData().level; }
    /// Both follow each other: his unit then costs less.
    bool IsMutual() const { return userData->isFollow && userData->isFollower; }
    PlayerResource PlayerIcon() const { return {userData->playerIconKind, userData->playerIconId, 0}; }
    PlayerResource PlayerStaff() const { return {userData->playerStaffKind, userData->playerStaffId, 0}; }
};

/// All of a list, in its order.
std::vector<std::shared_ptr<FollowUser>> FollowUsers(ziz::UserFollowData const& list);

}
