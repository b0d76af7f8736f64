#include "server/Wallet.h"

#include "data/guide/Money.h"
#include "data/runtime/EventPoints.h"
#include "master/item/Item.h"
#include "server/Belongings.h"
#include "server/operations/Checks.h"

namespace server {

namespace {

void CheckEnough(int64_t held, int64_t amount)
{
    if (amount < 0)
        throw Refusal(Code::Malformed, "nobody pays less than nothing");
    if (held < amount)
        throw Refusal(Code::NotEnough, fmt::format("the player has {} of the {} that it costs", held, amount));
}

void Take(int64_t& held, int64_t amount)
{
    CheckEnough(held, amount);
    held -= amount;
}

/// The status tells the points that the table holds.
void ShowEventPoints(PlayerData& player)
{
    player.userStatusData.eventPoint.clear();
    for (auto const& points : player.userEventPoints.data)
        player.userStatusData.eventPoint.push_back(*points);
}

}

void PayItem(PlayerData& player, int itemId, int64_t amount)
{
    auto const stacks = player.userItemExpireData.getItems(itemId);
    auto const item = player.userItemData.Get(itemId);
    int64_t held = item ? item->amount : 0;
    for (auto const& stack : stacks)
        held += stack->amount;
    CheckEnough(held, amount);

    auto take = [&](int& from) {
        auto const taken = std::min<int64_t>(from, amount);
        from -= int(taken);
        amount -= taken;
    };
    for (auto const& stack : stacks)
    {
        take(stack->amount);
        stack->consumed = stack->amount == 0;
    }
    if (item)
        take(item->amount);
}

int PayStack(PlayerData& player, int64_t userItemId, int64_t amount)
{
    if (auto const item = player.userItemData.getById(userItemId))
    {
        PayItem(player, item->itemId, amount);
        return item->itemId;
    }
    auto& stack = Owned(player.userItemExpireData, userItemId);
    CheckEnough(ServerClock::NetworkDate() < stack.expireDate.Date() ? stack.amount : 0, amount);
    stack.amount -= int(amount);
    stack.consumed = stack.amount == 0;
    return stack.itemId;
}

void PayStamina(PlayerData& player, int amount)
{
    CheckEnough(StatusOf(player).Stamina(), amount);
    BorrowStamina(player, amount);
}

void BorrowStamina(PlayerData& player, int amount)
{
    StatusOf(player).consumeStamina(amount);
}

void Pay(PlayerData& player, BillingType kind, int64_t amount, int itemId)
{
    auto& status = player.userStatusData;
    switch (kind)
    {
    case BillingType::Dia:
        CheckEnough(status.diaFree + status.diaPaid, amount);
        return StatusOf(player).consumeDia(amount);
    case BillingType::DiaPaid: return Take(status.diaPaid, amount);
    case BillingType::Money: return Take(status.money, amount);
    case BillingType::RecyclePoint: return Take(status.recyclePoint, amount);
    case BillingType::SurvivalPoint: return Take(status.survivalPoint, amount);
    case BillingType::GachaPoint: return Take(status.gachaPoint, amount);
    case BillingType::MultiPurposeFragment: return PayItem(player, itemId, amount);
    case BillingType::None:
    case BillingType::Store: break;
    }
    throw Refusal(Code::Malformed, "this is not sold here");
}

void PayZurPoints(PlayerData& player, int64_t amount)
{
    Take(player.userStatusData.zurPoint, amount);
}

void PayEventPoints(PlayerData& player, int eventPointId, int64_t amount)
{
    Take(player.userEventPoints.GetOrAdd(eventPointId)->point, amount);
    ShowEventPoints(player);
}

void GiveMoney(PlayerData& player, int64_t amount)
{
    auto& money = player.userStatusData.money;
    money = std::min(money + amount, data::rt::MostMoney);
}

void GiveStamina(PlayerData& player, int64_t amount)
{
    StatusOf(player).AddStamina(amount);
}

void GiveEventPoints(PlayerData& player, int eventPointId, int amount)
{
    auto points = player.userEventPoints.GetOrAdd(eventPointId);
    if (points->id == 0)
    {
        points->id = NewRecordId(player);
        points->userId = player.userStatusData.id;
        points->eventId = Master::OrDefault(data::rt::EventOf({ItemContainerType::EventPoint, eventPointId, amount})).id;
    }
    points->point += amount;
    points->pointTotal += amount;
    ShowEventPoints(player);
}

}
