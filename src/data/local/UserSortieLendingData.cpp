#include "data/local/UserSortieLendingData.h"

namespace ziz::LocalData {

void UserSortieLendingData::Clear()
{
    groupNumber = unitNumber = 0;
    userId = userCharacterId = userSupportId = userZurId = 0;
    isMutualFollow = isValid = false;
    userCharacter = userSupport = nullptr;
    userZur = nullptr;
    userWeapon = nullptr;
}

}
