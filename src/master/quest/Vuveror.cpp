#include "master/quest/Vuveror.h"

#include "platform/Log.h"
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
    Log("[support check]systemMemorySize:{}", memoryMB);
    Log("[support check]Model:{}", deviceModel);
    auto const model = ToLower(deviceModel);
    bool const hasMemory = std::ranges::none_of(GetAllRecords(), [&](auto const* row) { return row->memorySize > memoryMB; });
    bool const isIgnored = std::ranges::any_of(GetAllRecords(), [&](auto const* row) {
        return !row->ignore.empty() && model.find(ToLower(row->ignore)) != std::string::npos;
    });
    if (!hasMemory)
        LogWarning("not supported --> memory size");
    if (isIgnored)
        LogWarning("not supported --> ignore");
    return hasMemory && !isIgnored;
}

}
