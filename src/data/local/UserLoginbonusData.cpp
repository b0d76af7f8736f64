#include "data/local/UserLoginbonusData.h"

namespace ziz::LocalData {

void UserLoginbonusData::ClearIds()
{
    lastLoginBonusIds.clear();
    Save();
}

void UserLoginbonusData::ClearSlotIds()
{
    lastLoginBonusSlotIds.clear();
    Save();
}

}
