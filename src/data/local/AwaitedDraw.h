#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// A draw that was asked for and whose result the player hasn't seen.
struct AwaitedDraw : Record<AwaitedDraw>
{
    static constexpr std::string_view FileName = "AwaitedDraw";

    DateTime sentAt;  ///< by the server's clock; no date: he has seen all

    FIELDS(AwaitedDraw, sentAt)
};

}
