// The commands of play scripts.
#pragma once

#include "devkit/play/PlayScript.h"

namespace ziz::devkit {

/// Throws a PlayScript::Failure that says what was expected.
Task<> RunPlayCommand(PlayScript& script, PlayScript::Words const& words);

/// Touches whatever is there, though it may be about to go.
Task<> TouchNow(PlayScript& script, glm::vec2 place);

/// False if it doesn't come in time, in real seconds.
Task<bool> Comes(std::function<bool()> condition, double seconds);

}
