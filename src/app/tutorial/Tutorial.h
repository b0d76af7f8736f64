// What screens do to lead a new player on. For now every player has finished the tutorial.
#pragma once

#include "data/system/TutorialManager.h"
#include "platform/Task.h"

namespace ziz::Tutorial {

/// Tells the server that the next step has begun.
inline Task<> Next() { return {}; }

/// Tells it that there is none left.
inline Task<> Finish() { return {}; }

/// Plays one of the tutorial's stories, by the label of its row, and ends with it.
inline Task<> PlayStory(std::string /*label*/) { return {}; }

/// Lets the player touch nothing but the control with this name, until he does.
inline Task<> Focus(std::string /*control*/) { return {}; }

}
