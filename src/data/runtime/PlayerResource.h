// A picture that the player can choose for himself.
#pragma once

#include "data/user/StatusRecord.h"
#include "master/character/Nationality.h"

namespace data::rt {

struct PlayerResource
{
    PlayerResource(PlayerResourceKind kind, int masterId, int skinId);

    PlayerResourceKind kind;
    int masterId;
    int skinId;
    Rarity rarity{};
    Gender gender{};
    std::vector<int> nationalities;
};

}
