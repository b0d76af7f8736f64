// Players who have been at it for a while, for looking at screens and testing them.
#pragma once

#include "platform/Enum.h"
#include "server/PlayerData.h"

namespace server {

/// `Full` has no room for another ZUR or weapon.
ENUM(Sample, New, MidWay, Far, Full)

PlayerData SamplePlayer(Sample sample, int64_t id, int tutorialStep);

}
