#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The accounts that have logged in on this device, oldest first.
struct UserAccountData : Record<UserAccountData, LoadDirectoryType::BaseDirectory>
{
    static constexpr std::string_view FileName = "UserAccountData";

    struct UserAccount
    {
        std::string uuid;
        std::string userId;
        std::string name;

        FIELDS(UserAccount, uuid, userId, name)
    };

    std::vector<UserAccount> accountList;
    std::string backupAccount;               ///< logged out last, and can be brought back

    /// An account that is listed keeps its old name.
    void Add(std::string_view uuid, std::string_view userId, std::string_view name);
    void SetName(std::string_view uuid, std::string_view name);
    void Remove(std::string_view uuid);

    FIELDS(UserAccountData, accountList, backupAccount)
};

}
