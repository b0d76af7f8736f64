#include "server/Demands.h"

#include "master/TextRows.h"
#include "utility/File.h"
#include "utility/Numbers.h"
#include "utility/Text.h"

namespace server {

using namespace ziz;

namespace {

struct DemandsRow
{
    int termsOfService = 1;
    std::string app, closed;

    FIELDS(DemandsRow, termsOfService, app, closed)
};

/// Of "1.2.3": the newer the version, the higher.
int NumberOf(std::string_view version)
{
    constexpr int places = 3, most = 999;
    auto const parts = Split(version, ".");
    int number = 0;
    for (size_t i = 0; i < places; ++i)
        number = number * (most + 1) + (i < parts.size() ? std::clamp(ParseNumber<int>(parts[i]).value_or(0), 0, most) : 0);
    return number;
}

}

Demands::Demands(std::filesystem::path const& file)
{
    if (!exists(file))
        return;
    for (auto const& row : Master::ReadTextRows<DemandsRow>(ReadTextFile(file), file.filename().string()))
    {
        termsOfServiceVersion = row.termsOfService;
        SetOldestApp(row.app);
        SetClosed(row.closed);
    }
}

/// Whoever tries the server by hand has none.
bool Demands::IsOutdated(std::string_view appVersion) const { return !appVersion.empty() && NumberOf(appVersion) < oldestApp; }

void Demands::SetOldestApp(std::string_view version) { oldestApp = NumberOf(version); }

void Demands::SetClosed(std::string_view parts)
{
    isShopClosed = parts.find("shop") != parts.npos;
    areStoriesClosed = parts.find("stories") != parts.npos;
}

}
