#include "data/system/SystemModel.h"

#include "utility/PathUtility.h"
#include "utility/Text.h"

namespace ziz {

void SystemModel::SetUrls(Urls known)
{
    urls = std::move(known);
    SetApiUrl(urls.api);
}

void SystemModel::SetApiUrl(std::string_view url)
{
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
