#pragma once

#include "data/user/MechaRecords.h"

namespace data::rt {

/// What a ZUR carries that was given no weapon; it belongs to nobody.
std::shared_ptr<UserWeapon> StandardWeapon(int weaponId);

}
