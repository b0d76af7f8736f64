// The operator's pages for players who need help, in the browser.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// The id of the player who has played on this device, before he logs in. Empty if nobody has.
std::string StoredPlayerId();

/// The form for questions, with what the operator must know filled in.
std::string SupportAddress();

/// Needs a login, since the page must know whose money it is about.
Task<> OpenRefundPage();

}
