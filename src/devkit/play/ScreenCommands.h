// Begins where there is something to look at, without the road through the title.
#pragma once

#include "devkit/play/PlayScript.h"
#include "utility/Scenes.h"

namespace ziz::devkit {

/// Throws if the screen doesn't come within half a minute.
Task<> UntilShown(Scenes scene);

/// A command that opens a screen, once no other one is being opened: the second would be ignored.
PlayScript::Command Opens(PlayScript::Command command);

/// Makes a player of this kind ("New", "MidWay", "Far" or "Full"), logs him in, and opens the home screen, once the title
/// is there. Throws if any of it fails.
Task<> EnterAs(std::string player, bool knowsHelp = true);

/// By the name of its scene, with or without its folder: "CharacterList", "Hunger_CharacterList".
Task<> OpenScreen(std::string name);

}
