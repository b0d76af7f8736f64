#include "server/NoticeFiles.h"

#include "data/system/ServerClock.h"
#include "master/TextRows.h"
#include "utility/File.h"
#include "utility/PathUtility.h"

namespace server {

using namespace ziz;

NoticeFiles::NoticeFiles(std::filesystem::path place) : folder(std::move(place))
{
    auto const file = folder / "Html/notices.txt";
    if (!exists(file))
        return;
    list.information = Master::ReadTextRows<INFOMATION_INFO_RES::INFOMATION_CONTENT>(ReadTextFile(file), "notices.txt");
    for (auto& notice : list.information)
        for (auto* date : {&notice.startAt, &notice.endAt, &notice.pickupStartAt, &notice.pickupEndAt, &notice.lastUpdate})
            *date = ServerClock::ToText(ParseDate(*date).value_or(DateTime()));  // as devices read them
}

std::optional<std::filesystem::path> NoticeFiles::Find(std::string const& path) const
try
{
    std::filesystem::path file = PathUtility::CombineInside(folder.string(), path);
    return is_regular_file(file) ? std::optional(file) : std::nullopt;
}
catch (std::invalid_argument const&)
{
    return std::nullopt;
}

}
