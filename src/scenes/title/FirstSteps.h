// What a newcomer lives through before anything has been downloaded: two stories, his name, and his first battle.
#pragma once

#include "platform/Task.h"

namespace ziz::FirstSteps {

/// All that it needs came with the program. False if that can't be read, or the server can't begin.
Task<bool> Prepare();

/// Goes on where the player was when he left, until his first battle opens. False if it doesn't come to that.
Task<bool> GoOn();

}
