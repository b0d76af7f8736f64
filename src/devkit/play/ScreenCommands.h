// Begins where there is something to look at, without the road through the title.
#pragma once

#include "platform/Task.h"
#include "utility/Scenes.h"

namespace ziz::devkit {

/// Throws if the screen doesn't come within half a minute.
Task<> UntilShown(Scenes scene);

/// Makes a player of this kind ("New", "MidWay", "Far" or "Full"), logs him in, and opens the home screen, once the title
/// is there. Throws if any of it fails.
Task<> EnterAs(std::string player);

/// By the name of its scene, with or without its folder: "CharacterList", "Hunger_CharacterList".
Task<> OpenScreen(std::string name);

/// `home [PLAYER]` and `screen NAME`.
void AddScreenCommands();

}
