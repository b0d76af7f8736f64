// What players get, wherever it comes from: the record, and where it is due its entry in the encyclopedia.
#pragma once

#include "server/PlayerData.h"

namespace server {

UserCharacter& GiveCharacter(PlayerData& player, int characterId);
UserZur& GiveZur(PlayerData& player, int zurId);
/// With what its tables say of a ZUR that has come so far.
void SetLimitBreak(UserZur& zur, int stage);
UserWeapon& GiveWeapon(PlayerData& player, int weaponId);
void GiveItem(PlayerData& player, int itemId, int amount);

/// It came with one of his weapons; 0: none did.
void MeetExtendedWeapon(PlayerData& player, int extendedWeaponId);

/// Says in his status how much of the encyclopedia he has.
void RateCollection(PlayerData& player);

/// For a new record; no record of any player has it.
int64_t NewRecordId(PlayerData& player);

}
