#include "data/local/UserVuverorData.h"

#include "utility/Sequences.h"

namespace ziz::LocalData {

void UserVuverorData::Add(int chapterId, std::string_view serializeSaveData)
{
    auto* data = FirstWith(suspendDataList, chapterId, &SuspendData::chapterId);
    if (!data)
        data = &suspendDataList.emplace_back();
    *data = {chapterId, std::string(serializeSaveData)};
}

void UserVuverorData::Remove(int chapterId)
{
    std::erase_if(suspendDataList, [&](auto const& data) { return data.chapterId == chapterId; });
}

std::string UserVuverorData::GetSerializeSaveData(int chapterId) const
{
    auto const* data = FirstWith(suspendDataList, chapterId, &SuspendData::chapterId);
    return data ? data->serializeSaveData : "";
}

}
