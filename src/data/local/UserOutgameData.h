#pragma once

#include "framework/store/LocalData.h"
#include "platform/Bytes.h"

namespace ziz::LocalData {

/// Small switches of the screens outside battle, one byte each.
struct UserOutgameData : Record<UserOutgameData>
{
    static constexpr std::string_view FileName = "UserOutgameData";

    Bytes byteFlags = Bytes(64);

    /// Whether stories turn their pages by themselves. Setting it saves the record.
    bool GetAdvAutoBrPageFlag() const { return byteFlags.size() > AdvAutoBrPage && byteFlags[AdvAutoBrPage] != 0; }
    void SetAdvAutoBrPageFlag(bool isOn)
    {
        byteFlags.resize(64);
        byteFlags[AdvAutoBrPage] = isOn;
        Save();
    }

    FIELDS(UserOutgameData, byteFlags)

private:
    static constexpr size_t AdvAutoBrPage = 5;
};

}
