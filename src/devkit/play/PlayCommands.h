// The commands of play scripts.
#pragma once

#include "devkit/play/PlayScript.h"

namespace ziz::devkit {

/// Throws a PlayScript::Failure that says what was expected.
Task<> RunPlayCommand(PlayScript& script, PlayScript::Words const& words);

/// False if it doesn't come in time, in real seconds.
Task<bool> Comes(std::function<bool()> condition, double seconds);

}
