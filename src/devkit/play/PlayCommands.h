// The commands of play scripts.
#pragma once

#include "devkit/play/PlayScript.h"
#include "utility/Numbers.h"

namespace ziz::devkit {

/// What stands behind a command, from place 1 on. `what` is told if it is missing.
std::string const& WordAt(PlayScript::Words const& words, size_t place, std::string_view what);
std::string WordOr(PlayScript::Words const& words, size_t place, std::string_view otherwise);
/// Fails for what is no number.
template <class Number = float>
Number NumberAt(PlayScript::Words const& words, size_t place, Number otherwise = {})
{
    if (place >= words.size())
        return otherwise;
    if (auto const number = ParseNumber<Number>(words[place]))
        return *number;
    throw PlayScript::Failure(fmt::format("\"{}\" is no number", words[place]));
}

/// Throws a PlayScript::Failure that says what was expected.
Task<> RunPlayCommand(PlayScript& script, PlayScript::Words const& words);

/// Touches whatever is there, though it may be about to go.
Task<> TouchNow(PlayScript& script, glm::vec2 place);

/// False if it doesn't come in time, in real seconds.
Task<bool> Comes(std::function<bool()> condition, double seconds);

}
