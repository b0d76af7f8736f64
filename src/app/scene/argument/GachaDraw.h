#pragma once

#include "data/user/GachaRecords.h"

namespace ziz {

/// What a draw gave. It is known before the film begins.
struct GachaDraw
{
    int gachaId = 0;
    int count = 1;
    data::user::UserGachaResultData result;
    bool isTutorial = false;  ///< nothing is given before the player accepts it
    bool isLate = false;      ///< the program ended before he could see it
};

}
