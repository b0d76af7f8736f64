// The game server's clock: in the game as its last answer told it, on the server its own.
#pragma once

#include "platform/DateTime.h"

namespace ziz::ServerClock {

/// Now, in the program's zone.
DateTime NetworkDate();
/// Now, in Unix seconds.
int64_t NetworkTime();

/// How far it is ahead of this device's clock. On the server itself: how far a developer has set its time on.
TimeSpan Ahead();
void SetAhead(TimeSpan ahead);

/// Takes the server's time from an answer. False if the device's clock is more than 10 minutes off.
bool Set(std::string_view timestamp);

/// Peers write universal time but label it "+09:00". No date for a text that is none.
DateTime Parse(std::string_view text);
/// What `Parse` reads back as the same date.
std::string ToText(DateTime date);

}
