// Other players can be followed: from their page, or after they have lent a unit for a quest.
#pragma once

#include "data/user/SocialRecords.h"
#include "platform/Task.h"

namespace ziz {

/// Whether the player follows him by now, whatever was said when he was found.
bool IsFollowed(data::user::UserFollow const& other);

/// Asks the player first, and tells him then if it isn't possible. True if he has done so.
Task<bool> FollowPlayer(std::shared_ptr<data::user::UserFollow const> other);

/// Ends at once without a lender, or if the player follows him already.
Task<> OfferFollow(std::shared_ptr<data::user::UserFollow const> lender);

}
