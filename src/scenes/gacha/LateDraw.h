// A draw whose answer was lost, or whose film was cut off with the program. What it gave is in the player's hands; here he sees it.
#pragma once

#include "app/scene/argument/GachaResultSceneArgument.h"

namespace ziz::LateDraw {

/// Before a draw is sent.
void Await();
/// Its result has been shown, or it came to nothing.
void Forget();

/// What the player has drawn and not seen, to be shown once.
Task<std::optional<GachaResultSceneArgument>> Find();

}
