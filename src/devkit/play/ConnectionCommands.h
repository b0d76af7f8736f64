// Play script commands for what a player does when the connection is lost.
#pragma once

namespace ziz::devkit {

/// The player is told so, and asked what to do.
bool IsConnectionLost();

}
