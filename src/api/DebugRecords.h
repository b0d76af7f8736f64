#pragma once

#include "data/user/Tables.h"

namespace ziz {

/// `itemCount` says how many of the item at the same place of `itemId`: one if it is too short.
struct DEBUG_SETUP_REQ
{
    std::vector<int> characterId, zurId, weaponId, itemId, itemCount;
    int64_t diaFree = 0, diaPaid = 0, money = 0;
    std::vector<Goods> goods;  ///< of any kind

    FIELDS(DEBUG_SETUP_REQ, characterId, zurId, weaponId, itemId, itemCount, diaFree, diaPaid, money, goods)
};

/// Without a date the presents last as long as any.
struct DEBUG_MAIL_SEND_REQ
{
    std::vector<int> characterId, zurId, weaponId, itemId, itemCount;
    std::string deadlineDate;
    std::vector<Goods> goods;

    FIELDS(DEBUG_MAIL_SEND_REQ, characterId, zurId, weaponId, itemId, itemCount, deadlineDate, goods)
};

}
