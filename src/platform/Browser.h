#pragma once

#include "Common.h"

namespace platform {

/// Shows a page in the system's browser. Only "http" and "https" lead out of the program; no shell sees the address.
void OpenInBrowser(std::string const& url);
/// Whether it would.
bool IsWebAddress(std::string_view url);

}
