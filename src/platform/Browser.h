// The system's browser.
#pragma once

#include "Common.h"

namespace platform {

/// Shows a page there. Only "http" and "https" lead out of the program; no shell sees the address.
void OpenInBrowser(std::string const& url);
/// Whether it would.
bool IsWebAddress(std::string_view url);

/// Shows a page that the program has written.
void OpenFileInBrowser(std::filesystem::path const& file);

/// Tests and play scripts look at the addresses themselves.
extern std::function<void(std::string const& address)> showInBrowser;

}
