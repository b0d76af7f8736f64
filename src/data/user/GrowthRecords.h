// Trees of cells that the player acquires one by one, and what else hangs on a pilot, ZUR or weapon.
#pragma once

#include "data/user/Record.h"

namespace data::user {

/// Progress in one tree of a pilot. Its cells count from 0.
struct UserCharacterRankup
{
    int64_t id = 0;
    int64_t userId = 0;
    int characterId = 0;
    int number = 0;
    int treeDataId = 0;
    bool mass1_Aquired = false, mass2_Aquired = false, mass3_Aquired = false, mass4_Aquired = false;
    bool mass5_Aquired = false, mass6_Aquired = false, mass7_Aquired = false, mass8_Aquired = false;
    bool mass9_Aquired = false, mass10_Aquired = false, mass11_Aquired = false, mass12_Aquired = false;
    bool mass13_Aquired = false, mass14_Aquired = false, mass15_Aquired = false, mass16_Aquired = false;

    std::array<bool, 16> massAquired() const
    {
        return {mass1_Aquired, mass2_Aquired,  mass3_Aquired,  mass4_Aquired,  mass5_Aquired,  mass6_Aquired,  mass7_Aquired,  mass8_Aquired,
                mass9_Aquired, mass10_Aquired, mass11_Aquired, mass12_Aquired, mass13_Aquired, mass14_Aquired, mass15_Aquired, mass16_Aquired};
    }

    FIELDS(UserCharacterRankup, id, userId, characterId, number, treeDataId, mass1_Aquired, mass2_Aquired, mass3_Aquired,
           mass4_Aquired, mass5_Aquired, mass6_Aquired, mass7_Aquired, mass8_Aquired, mass9_Aquired, mass10_Aquired,
           mass11_Aquired, mass12_Aquired, mass13_Aquired, mass14_Aquired, mass15_Aquired, mass16_Aquired)
};

/// The same for a ZUR.
struct UserZurCustomize
{
    int64_t id = 0;
    int64_t userId = 0;
    int64_t userZurId = 0;
    int number = 0;
    int treeDataId = 0;
    bool mass1_Aquired = false, mass2_Aquired = false, mass3_Aquired = false, mass4_Aquired = false, mass5_Aquired = false;
    bool mass6_Aquired = false, mass7_Aquired = false, mass8_Aquired = false, mass9_Aquired = false, mass10_Aquired = false;
    bool mass11_Aquired = false, mass12_Aquired = false, mass13_Aquired = false, mass14_Aquired = false, mass15_Aquired = false;
    bool mass16_Aquired = false, mass17_Aquired = false, mass18_Aquired = false, mass19_Aquired = false, mass20_Aquired = false;

    std::array<bool, 20> massAquired() const
    {
        return {mass1_Aquired,  mass2_Aquired,  mass3_Aquired,  mass4_Aquired,  mass5_Aquired,  mass6_Aquired,  mass7_Aquired,
                mass8_Aquired,  mass9_Aquired,  mass10_Aquired, mass11_Aquired, mass12_Aquired, mass13_Aquired, mass14_Aquired,
                mass15_Aquired, mass16_Aquired, mass17_Aquired, mass18_Aquired, mass19_Aquired, mass20_Aquired};
    }

    FIELDS(UserZurCustomize, id, userId, userZurId, number, treeDataId, mass1_Aquired, mass2_Aquired, mass3_Aquired,
           mass4_Aquired, mass5_Aquired, mass6_Aquired, mass7_Aquired, mass8_Aquired, mass9_Aquired, mass10_Aquired,
           mass11_Aquired, mass12_Aquired, mass13_Aquired, mass14_Aquired, mass15_Aquired, mass16_Aquired, mass17_Aquired,
           mass18_Aquired, mass19_Aquired, mass20_Aquired)
};

/// Its dates are numbers.
struct UserCpOperator
{
    int64_t id = 0;
    int64_t userId = 0;
    int cpOperatorId = 0;
    int uniqueId = 0;
    int status = 0;
    int cpSkillId = 0;
    int cpSkillLv = 1;
    int skinId = 1;
    int64_t openDate = 0;
    int64_t acquisitionDate = 0;
    int conditionValue_1 = 0, conditionValue_2 = 0, conditionValue_3 = 0, conditionValue_4 = 0, conditionValue_5 = 0;
    bool isNew = false;

    FIELDS(UserCpOperator, id, userId, cpOperatorId, uniqueId, status, cpSkillId, cpSkillLv, skinId, openDate, acquisitionDate,
           conditionValue_1, conditionValue_2, conditionValue_3, conditionValue_4, conditionValue_5, isNew)
};

struct UserCpOperatorSkinSet
{
    int64_t id = 0;
    int64_t userId = 0;
    int cpOperatorSkinSetId = 0;
    int64_t acquisitionDate = 0;

    FIELDS(UserCpOperatorSkinSet, id, userId, cpOperatorSkinSetId, acquisitionDate)
};

struct UserWeaponSkinSet
{
    int64_t id = 0;
    int64_t userId = 0;
    int weaponSkinSetId = 0;
    ServerDate acquisitionDate;

    FIELDS(UserWeaponSkinSet, id, userId, weaponSkinSetId, acquisitionDate)
};

struct UserExtendedWeapon
{
    int64_t id = 0;
    int64_t userId = 0;
    int extendedWeaponId = 0;
    int64_t acquisitionDate = 0;

    FIELDS(UserExtendedWeapon, id, userId, extendedWeaponId, acquisitionDate)
};

}
