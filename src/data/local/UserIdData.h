#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// What an account logs in with.
struct UserIdData : Record<UserIdData>
{
    static constexpr std::string_view FileName = "UserIdData";

    std::string uuid;
    std::string password;
    std::string userId;  ///< given by the server; empty before

    bool HasAcount() const { return !uuid.empty() && !password.empty(); }

    FIELDS(UserIdData, HasAcount_, uuid, password, userId)

private:
    void OnSave() override { HasAcount_ = HasAcount(); }

    bool HasAcount_ = false;  // only written, for whoever looks into the file
};

}
