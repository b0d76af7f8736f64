// A movie over the whole screen.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// The opening movie among the content.
constexpr auto OpeningMovie = "Movies/Opening.webm";

/// Ends with the movie or with the player's touch. The music makes room for it and comes back.
Task<> PlayOnScreen(std::string movie);

}
