#pragma once

#include "framework/store/LocalData.h"
#include "platform/Bytes.h"

namespace ziz::LocalData {

/// Small switches of the screens outside battle, one byte each.
struct UserOutgameData : Record<UserOutgameData>
{
    static constexpr std::string_view FileName = "UserOutgameData";

    static constexpr int ByteFlagMax = 64;
    /// How lists are shown, and whether stories turn their pages by themselves.
    enum Flag { CharacterListChangeIcon, SupportCharacterListChangeIcon, ZurListChangeIcon, WeaponListChangeIcon, AdvAutoBrPage = 5 };

    Bytes byteFlags = Bytes(ByteFlagMax);

    /// 0 for one that isn't there.
    uint8_t GetByteFlag(int index) const { return index >= 0 && index < int(byteFlags.size()) ? byteFlags[size_t(index)] : 0; }
    /// Saves the record, if there is such a flag.
    void SetByteFlag(int index, uint8_t value)
    {
        if (index < 0 || index >= ByteFlagMax)
            return;
        byteFlags.resize(ByteFlagMax);
        byteFlags[size_t(index)] = value;
        Save();
    }

    bool GetAdvAutoBrPageFlag() const { return GetByteFlag(AdvAutoBrPage) != 0; }
    void SetAdvAutoBrPageFlag(bool isOn) { SetByteFlag(AdvAutoBrPage, isOn); }

    FIELDS(UserOutgameData, byteFlags)
};

}
