// Each maker reads one text and tells which sounds it describes.
#pragma once

#include "Wave.h"
#include "Recipes.h"

namespace soundbuild {

/// `folder` is where the sounds belong: the path of the text without its ending.
std::vector<Cue> ReadMusic(Path const& text, Path const& folder);
std::vector<Cue> ReadEffects(Path const& text, Path const& folder);
/// The lines that the pilots speak come from the master tables.
std::vector<Cue> ReadVoices(Path const& text, Path const& master);

/// What a listener would stumble over in the harmony of these scores.
std::vector<std::string> CheckHarmony(Path const& text);

}
