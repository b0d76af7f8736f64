#include "master/shop/Gacha.h"

#include "master/character/Character.h"
#include "master/mecha/Zur.h"

namespace ziz::Master {

Rarity GachaLineupRecord::rarity() const
{
    if (characterId != 0)
        return OrDefault(CharacterMaster::GetById(characterId, 1)).rarity;
    return OrDefault(ZurMaster::GetById(zurId, 1)).rarity;
}

std::string GachaLineupRecord::name() const
{
    if (characterId != 0)
        return OrDefault(CharacterMaster::GetById(characterId, 1)).Name();
    return OrDefault(ZurMaster::GetById(zurId, 1)).Name();
}

}
