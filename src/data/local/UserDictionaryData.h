#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// What each catalogue held when the player last looked at it, as a digest. Empty means never.
struct UserDictionaryData : Record<UserDictionaryData>
{
    static constexpr std::string_view FileName = "UserDictionaryData";

    /// By catalogue: pilots, ZURs, weapons, extended weapons.
    std::vector<std::string> dictionaryHash = std::vector<std::string>(8);

    /// A list from an older version may be too short.
    std::string& HashOf(size_t catalogue)
    {
        dictionaryHash.resize(std::max(dictionaryHash.size(), catalogue + 1));
        return dictionaryHash[catalogue];
    }

    FIELDS(UserDictionaryData, dictionaryHash)
};

}
