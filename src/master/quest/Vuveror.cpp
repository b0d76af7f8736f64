#include "master/quest/Vuveror.h"

#include "utility/Text.h"
#include "utility/Time.h"

namespace ziz::Master {

DateTime VuverorTitleRecord::ReleasedTime() const
{
    return Utility::DateTimeParse(released_time);
}

DateTime VuverorChapterRecord::ReleasedTime() const
{
    return Utility::DateTimeParse(released_time);
}

std::string VuverorChapterMaster::GetXMLFullFileName(Record const& chapter)
{
    auto const* title = VuverorTitleMaster::GetById(chapter.titleId);
    return title ? title->xmlHead + chapter.xmlFileName : std::string();
}

bool RavozudUupportMaster::IsSupported(std::string_view deviceModel, int64_t memoryMB)
{
    auto const model = ToLower(deviceModel);
    return std::ranges::none_of(GetAllRecords(), [&](auto const* row) {
        return row->memorySize > memoryMB || (!row->ignore.empty() && model.find(ToLower(row->ignore)) != std::string::npos);
    });
}

}
