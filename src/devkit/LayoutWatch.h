#pragma once

#include "platform/Task.h"

namespace ziz::devkit {

/// While the program runs, the shown screen is made anew whenever a layout file below content/ changes.
Task<> ReloadChangedLayouts();

}
