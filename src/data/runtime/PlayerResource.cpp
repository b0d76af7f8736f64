#include "data/runtime/PlayerResource.h"

#include "master/character/Character.h"

namespace data::rt {

PlayerResource::PlayerResource(PlayerResourceKind kind, int masterId, int skinId)
    : kind(kind), masterId(masterId), skinId(skinId)
{
    if (kind == PlayerResourceKind::CpOperator)
        rarity = Rarity::N;
    if (kind != PlayerResourceKind::Character)
        return;
    if (auto const* character = Master::CharacterMaster::GetById(masterId, 1))
    {
        rarity = character->rarity;
        gender = character->gender;
        nationalities = character->nationalities();
    }
}

}
