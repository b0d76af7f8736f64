#include "platform/Browser.h"

#include "platform/Log.h"

#include <SDL_error.h>
#include <SDL_misc.h>

namespace platform {

bool IsWebAddress(std::string_view url)
{
    return url.starts_with("https://") || url.starts_with("http://");
}

void OpenInBrowser(std::string const& url)
{
    if (IsWebAddress(url) && SDL_OpenURL(url.c_str()) != 0)
        LogWarning("{} can't be opened: {}", url, SDL_GetError());
}

}
