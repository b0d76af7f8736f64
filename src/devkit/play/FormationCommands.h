#pragma once

#include "data/runtime/Views.h"

namespace ziz::devkit {

/// The first who lends the player a unit. Throws if nobody does.
std::shared_ptr<data::rt::FollowUser> Lender();

}
