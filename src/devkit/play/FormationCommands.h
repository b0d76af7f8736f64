#pragma once

#include "data/runtime/Views.h"

namespace ziz::devkit {

/// The first who lends the player a unit. Throws if nobody does.
std::shared_ptr<data::rt::FollowUser> Lender();

/// The squads as no screen opens them by itself: for a stage, with a friend's unit, or those of a record.
void AddFormationCommands();

}
