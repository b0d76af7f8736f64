// What a defeat teaches, and where the player becomes stronger.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// Opens a screen.
using NextScreen = void (*)();

/// The one that he wants to see before he tries again; null for none.
Task<NextScreen> AdviseAfterDefeat();

}
