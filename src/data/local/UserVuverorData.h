#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The side-story chapters that were left in the middle.
struct UserVuverorData : Record<UserVuverorData>
{
    static constexpr std::string_view FileName = "UserVuverorData";

    struct SuspendData
    {
        int chapterId = 0;
        std::string serializeSaveData;  ///< as the story player gave it

        FIELDS(SuspendData, chapterId, serializeSaveData)
    };

    std::vector<SuspendData> suspendDataList;

    void Add(int chapterId, std::string_view serializeSaveData);
    void Remove(int chapterId);
    /// Empty for a chapter that was not left in the middle.
    std::string GetSerializeSaveData(int chapterId) const;

    FIELDS(UserVuverorData, suspendDataList)
};

}
