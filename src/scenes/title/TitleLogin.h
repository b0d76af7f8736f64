// What stands between the touch on the title and the first screen of the game.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// False if the player stays on the title, or waits on the screen of a large download. He has been told why, or chose so.
Task<bool> LogInFromTitle();

/// Everything about him, once the content is there. Whoever skips the lessons is past them then.
Task<> LoadPlayer();

/// An advert if there is one that he has not seen today, else home.
void OpenFirstScreen();

/// What a step answers. If it breaks, the player is told so and comes back to the title.
Task<bool> TellProblems(Task<bool> step);

}
