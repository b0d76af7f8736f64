#include "data/system/SystemModel.h"

#include "utility/PathUtility.h"
#include "utility/Text.h"

namespace ziz {

/// Passwords and tokens travel there: in plain sight only within this machine.
static bool IsPrivate(std::string_view url)
{
    constexpr std::string_view plain = "http://", here[] = {"127.0.0.1", "localhost", "[::1]"};
    if (!url.starts_with(plain))
        return url.starts_with("https://");
    auto const server = url.substr(plain.size(), url.find_first_of("/?#", plain.size()) - plain.size());
    if (server.find('@') != server.npos)  // what stands before it is a name and a password, not the server
        return false;
    return std::ranges::any_of(here, [&](auto name) { return server == name || server.substr(0, server.rfind(':')) == name; });
}

void SystemModel::SetUrls(Urls known)
{
    SetApiUrl(known.api);
    urls = std::move(known);
}

void SystemModel::SetApiUrl(std::string_view url)
{
    if (!IsPrivate(url))
        throw std::invalid_argument(fmt::format("the game server {} can only be reached by https", url));
    apiUrl = PathUtility::Combine(url, "v1") + "/";
}

std::string SystemModel::RefundUrl() const
{
    auto url = urls.api;
    for (std::string_view part : {"api", "app"})
        url = Replace(url, part, "refund");
    return url;
}

}
