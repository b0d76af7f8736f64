#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The code with which the player can take his data to another device, for as long as it is valid.
struct TransferCodeData : Record<TransferCodeData>
{
    static constexpr std::string_view FileName = "TransferCodeData";

    std::string code;
    int64_t expires = 0;  ///< in Unix seconds

    FIELDS(TransferCodeData, code, expires)
};

}
