// The player's squads: ten of four units each.
#pragma once

#include "data/user/Record.h"

namespace data::user {

/// One place in a squad. Ids are 0 where it is empty.
struct UserOrganize
{
    int64_t id = 0;
    int64_t userId = 0;
    int organizeNumber = 0;  ///< 1 to 10
    int unitNumber = 0;      ///< 1 to 4
    int64_t userCharacterId = 0;
    int64_t supportUserCharacterId = 0;
    int64_t userZurId = 0;

    bool isValid() const
    {
        return organizeNumber >= 1 && unitNumber >= 1 && unitNumber <= 4 && userCharacterId >= 1 && userZurId > 0;
    }

    FIELDS(UserOrganize, id, userId, organizeNumber, unitNumber, userCharacterId, supportUserCharacterId, userZurId)
};

struct UserOrganizeName
{
    int64_t id = 0;
    int64_t userId = 0;
    int organizeNumber = 0;
    std::string name;

    FIELDS(UserOrganizeName, id, userId, organizeNumber, name)
};

}
