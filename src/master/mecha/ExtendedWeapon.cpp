#include "master/mecha/ExtendedWeapon.h"

namespace ziz::Master {

std::string ExtendedWeaponRecord::description() const
{
    auto const* description = ExtendedWeaponDescriptionMaster::GetById(descriptionId);
    return description ? description->text : "なし";
}

}
