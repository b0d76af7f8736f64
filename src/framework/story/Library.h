// All stories below `content/story`.
#pragma once

#include "framework/story/Script.h"

namespace Modules::Story {

/// As `Script::Load` takes them.
std::vector<std::string> AllStories();

}
