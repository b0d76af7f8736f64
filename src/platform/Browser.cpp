#include "platform/Browser.h"

#include "platform/Log.h"

#include <SDL_error.h>
#include <SDL_misc.h>

namespace platform {

std::function<void(std::string const& address)> showInBrowser = [](std::string const& address) {
    if (SDL_OpenURL(address.c_str()) != 0)
        LogWarning("{} can't be opened: {}", address, SDL_GetError());
};

bool IsWebAddress(std::string_view url)
{
    return url.starts_with("https://") || url.starts_with("http://");
}

void OpenInBrowser(std::string const& url)
{
    if (IsWebAddress(url))
        showInBrowser(url);
}

void OpenFileInBrowser(std::filesystem::path const& file)
{
    showInBrowser("file://" + std::filesystem::absolute(file).native());
}

}
