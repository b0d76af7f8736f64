// The user interface's part of a frame: input, layout, drawing.
#pragma once

#include "Common.h"

namespace platform {

/// From the first canvas on, frames care for the user interface.
void RunUiInFrames();

}
