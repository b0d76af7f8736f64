// For what follows by itself on a change of screens.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// Waits until the screens stand still. Ends as cancelled if the player is back at the title by then: nothing of his game follows there.
Task<> UntilCalm();

}
