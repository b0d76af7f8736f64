// Whoever has lent a unit for a quest may be followed afterwards.
#pragma once

#include "data/user/SocialRecords.h"
#include "platform/Task.h"

namespace ziz {

/// Ends at once without a lender, or if the player follows him already.
Task<> OfferFollow(std::shared_ptr<data::user::UserFollow const> lender);

}
