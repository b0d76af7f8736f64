// Play script commands that open the windows every screen uses.
#pragma once

#include "platform/Task.h"

namespace ziz::devkit {

/// All that `open` knows.
std::vector<std::string> SampleWindows();
/// Gives its answer. Windows about one thing show that with this number in its table, or a usual one.
Task<std::string> OpenSample(std::string const& window, int number);

}
