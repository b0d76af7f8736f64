// Play script commands that open the windows every screen uses.
#pragma once

#include "platform/Task.h"

namespace ziz::devkit {

/// `open NAME` opens one, and `answered RESULT` waits until all that were opened since the last time have said so.
void AddWindowCommands();

/// All that `open` knows.
std::vector<std::string> SampleWindows();
/// Gives its answer.
Task<std::string> OpenSample(std::string const& window);

}
