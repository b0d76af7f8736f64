#pragma once

#include "data/user/GachaRecords.h"

namespace ziz {

/// The player's last draw, for a device that lost its answer. The server keeps it.
struct GACHA_LAST_RES
{
    int gachaId = 0;  ///< 0: he has never drawn
    int count = 0;
    DateTime drawnAt;
    data::user::UserGachaResultData result;

    FIELDS(GACHA_LAST_RES, gachaId, count, drawnAt, result)
};

}
