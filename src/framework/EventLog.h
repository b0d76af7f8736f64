// What the services that measure the game hear of it: lines of JSON in "events.jsonl" among the player's files. Neither
// secrets nor what players write belong there.
#pragma once

#include "platform/Json.h"

namespace Modules::EventLog {

void WriteLine(std::string line);

/// `EventLog::Write(MyLine{…})`, for any record with FIELDS.
template <HasFields Line>
void Write(Line const& line)
{
    WriteLine(ToJson(line));
}

}
