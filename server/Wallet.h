// What players pay with. Who hasn't enough is refused, and nothing is taken.
#pragma once

#include "data/runtime/UserStatus.h"
#include "master/shop/Shop.h"
#include "server/PlayerData.h"

namespace server {

/// The player's status by the rules by which the game shows it.
inline data::rt::UserStatus StatusOf(PlayerData& player)
{
    return data::rt::UserStatus({std::shared_ptr<void>(), &player.userStatusData});
}

/// `kind` says with what; `itemId` is the item where that is one. Of dia the free ones go first.
void Pay(PlayerData& player, BillingType kind, int64_t amount, int itemId = 0);
/// Those that expire first go first.
void PayItem(PlayerData& player, int itemId, int64_t amount);
/// From one stack of items that expire, or one record of others. Tells which item that is.
int PayStack(PlayerData& player, int64_t userItemId, int64_t amount);
void PayStamina(PlayerData& player, int amount);
/// Who hasn't enough owes the rest: his stamina falls below 0.
void BorrowStamina(PlayerData& player, int amount);
void PayZurPoints(PlayerData& player, int64_t amount);
void PayEventPoints(PlayerData& player, int eventPointId, int64_t amount);

/// What would be too much is lost.
void GiveMoney(PlayerData& player, int64_t amount);
void GiveStamina(PlayerData& player, int64_t amount);
void GiveEventPoints(PlayerData& player, int eventPointId, int amount);

}
