// The ZURs and weapons that a player owns.
#pragma once

#include "data/user/Record.h"

namespace data::user {

/// Skills with the id 0 are those of the master row.
struct UserZur
{
    int64_t id = 0;
    int64_t userId = 0;
    int zurId = 0;
    int durable = 0;
    int reload = 0;
    int exceedLimitStage = 1;
    int zurSkillId = 0, zurSkillLv = 0;
    int passiveSkillId_1 = 0, passiveSkillLv_1 = 0;
    int passiveSkillId_2 = 0, passiveSkillLv_2 = 0;
    int randomPropertyId_1 = 0, randomPropertyValue_1 = 0;
    int randomPropertyId_2 = 0, randomPropertyValue_2 = 0;
    int randomPropertyId_3 = 0, randomPropertyValue_3 = 0;
    int64_t userWeaponId = 0;  ///< the weapon it carries; 0: the one it was built with
    ServerDate acquisitionDate;
    bool isNew = false;
    bool isLocked = false;
    int skinWeaponId = 0;

    FIELDS(UserZur, id, userId, zurId, durable, reload, exceedLimitStage, zurSkillId, zurSkillLv, passiveSkillId_1,
           passiveSkillLv_1, passiveSkillId_2, passiveSkillLv_2, randomPropertyId_1, randomPropertyValue_1, randomPropertyId_2,
           randomPropertyValue_2, randomPropertyId_3, randomPropertyValue_3, userWeaponId, acquisitionDate, isNew, isLocked,
           skinWeaponId)
};

/// `level` and `attack` together name a row of the weapon's attack table.
struct UserWeapon
{
    int64_t id = 0;
    int64_t userId = 0;
    int weaponId = 0;
    int level = 1;
    bool award = false;
    int attack = 30;
    int randomPropertyId_1 = 0, randomPropertyId_2 = 0, randomPropertyId_3 = 0;
    int extendedWeaponId_1 = 0;
    ServerDate acquisitionDate;
    bool isNew = false;
    bool isLocked = false;

    FIELDS(UserWeapon, id, userId, weaponId, level, award, attack, randomPropertyId_1, randomPropertyId_2, randomPropertyId_3,
           extendedWeaponId_1, acquisitionDate, isNew, isLocked)
};

}
