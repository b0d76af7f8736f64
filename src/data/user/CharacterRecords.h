// The pilots that a player owns.
#pragma once

#include "data/user/Record.h"

namespace data::user {

/// Where a value of its own is 0, the pilot has that of his master row.
struct UserCharacter
{
    int64_t id = 0;
    int64_t userId = 0;
    int characterId = 0;
    int exp = 0;
    int levelMax = 0;  ///< not used: the master row tells it
    int favoritePoint = 0;
    int exceedLimitStage = 1;
    int fightMin = 0, fightMax = 0, fightAdd = 0;
    int shootMin = 0, shootMax = 0, shootAdd = 0;
    int hitMin = 0, hitMax = 0, hitAdd = 0;
    int avoidMin = 0, avoidMax = 0, avoidAdd = 0;
    int hpMin = 0, hpMax = 0, hpAdd = 0;
    int criticalMin = 0, criticalMax = 0, criticalAdd = 0;
    int criticalDamageMin = 0, criticalDamageMax = 0, criticalDamageAdd = 0;
    int characterSkillId = 0;
    int characterSkillLv = 1;
    int passiveSkillId = 0;
    int passiveSkillLv = 1;
    int exPassiveSkillId = 0;
    int exPassiveSkillLv = 1;
    int retainSkillId_1 = 0, retainSkillId_2 = 0;
    int skinId = 0;
    ServerDate acquisitionDate;
    bool isNew = false;
    int battleCount = 0;
    int expeditionCount = 0;

    FIELDS(UserCharacter, id, userId, characterId, exp, levelMax, favoritePoint, exceedLimitStage, fightMin, fightMax, fightAdd,
           shootMin, shootMax, shootAdd, hitMin, hitMax, hitAdd, avoidMin, avoidMax, avoidAdd, hpMin, hpMax, hpAdd, criticalMin,
           criticalMax, criticalAdd, criticalDamageMin, criticalDamageMax, criticalDamageAdd, characterSkillId, characterSkillLv,
           passiveSkillId, passiveSkillLv, exPassiveSkillId, exPassiveSkillLv, retainSkillId_1, retainSkillId_2, skinId,
           acquisitionDate, isNew, battleCount, expeditionCount)
};

/// An entry of a pilot's profile that has been unlocked.
struct UserCharacterProfile
{
    int64_t id = 0;
    int64_t userId = 0;
    int characterProfileId = 0;
    ServerDate acquisitionDate;

    FIELDS(UserCharacterProfile, id, userId, characterProfileId, acquisitionDate)
};

}
