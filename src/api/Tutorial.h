// How a new player goes on from one step of the tutorial to the next, and how the server hears of it.
#pragma once

#include "platform/Task.h"

namespace ziz::Tutorial {

/// Begins the next step, also if the server refuses to hear of it.
Task<> Next();

/// There is nothing left to learn.
Task<> Finish();

/// Goes on where a step only has to be told: the squads are formed, or the last battle was won before the program ended.
Task<> UserUpdate();

/// Leaves out all lessons that are left.
Task<> SkipAll();

}
