#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The code that was issued last, with which the player can take his data to another device.
struct TransferCodeData : Record<TransferCodeData>
{
    static constexpr std::string_view FileName = "TransferCodeData";

    std::string code;

    FIELDS(TransferCodeData, code)
};

}
