// Play script commands for what a player does when the connection is lost.
#pragma once

namespace ziz::devkit {

/// `cutoff TEXT` touches it without a server, and goes back to the title by the notice that a request failed, if one comes.
/// `crashes`: from now on the server crashes at each request, when it has done what it was asked but before it answers. Each time it is
/// started again, and the player goes on by that notice. `crashes off` ends that.
void AddConnectionCommands();

/// The player is told so, and asked what to do.
bool IsConnectionLost();

}
