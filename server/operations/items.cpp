// A player's items, and what he makes of them.
#include "api/ItemRecords.h"
#include "api/SyncRecords.h"
#include "data/guide/Growth.h"
#include "master/item/Item.h"
#include "server/Rewards.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"
#include "utility/Random.h"

namespace server {

namespace {

constexpr int maxBoxesAtOnce = 100;

ITEM_INFO_RES Items(PlayerView const& player) { return {player.data.userItemData.data, player.data.userItemExpireData.data}; }

/// What is used up or has expired meanwhile needs no mark.
ChangedRecords MarkSeen(Player& player, ITEM_UPDATE_REQ const& request)
{
    for (auto const& item : request.item)
        if (auto const stack = player.data.userItemExpireData.getById(item.id))
            stack->isNew = item.isNew;
        else if (auto const owned = player.data.userItemData.getById(item.id))
            owned->isNew = item.isNew;
    return {};
}

ITEM_RANDOMPRESENTOX_RES OpenBoxes(Player& player, ITEM_RANDOMPRESENTOX_REQ const& request)
{
    auto const contents = Master::ItemRandomPresentBoxMaster::Where(&Master::ItemRandomPresentBoxRecord::presentBoxId, request.itemId);
    if (contents.empty() || request.amount < 1 || request.amount > maxBoxesAtOnce)
        throw Refusal(Code::Malformed, fmt::format("1 to {} boxes can be opened at once", maxBoxesAtOnce));

    PayItem(player.data, request.itemId, request.amount);
    ITEM_RANDOMPRESENTOX_RES reply;
    for (int i = 0; i < request.amount; ++i)
        if (auto const* drawn = WeightSample(contents, &Master::ItemRandomPresentBoxRecord::weight))
            reply.items.push_back(GiveOrSend(player.data, GoodsOf(*drawn)).goods);
    return reply;
}

Master::ItemRecord const& PilotFragment(int itemId)
{
    auto const& item = Known<Master::ItemMaster>(itemId);
    if (item.itemKind != ItemKind::CharacterExceedLimit)
        throw Refusal(Code::Malformed, "only fragments of pilots can be exchanged");
    return item;
}

ITEM_EXCHANGEFRAGMENT_RES ExchangeFragments(Player& player, ITEM_EXCHANGEFRAGMENT_REQ const& request)
{
    auto const& target = PilotFragment(request.targetFragmentId);
    if (target.param_2 != 1)
        throw Refusal(Code::Malformed, "fragments are only exchanged for those that stand in for others");

    int gained = 0;
    for (auto const& [itemId, amount] : request.fragments)
    {
        auto const given = PilotFragment(itemId).rarity;
        if (!data::rt::MakesGeneral(given, target.rarity))
            throw Refusal(Code::Malformed, "these make no fragments of that rarity");
        PayItem(player.data, itemId, amount);
        gained += amount / data::rt::FragmentsForOne(target.rarity, given);
    }
    if (gained < 1)
        throw Refusal(Code::NotEnough, "these are not enough for one");

    ITEM_EXCHANGEFRAGMENT_RES reply;
    reply.targetFragments = {{ItemContainerType::Item, target.id, gained}};
    Give(player.data, reply.targetFragments.front());
    return reply;
}

}

Operations ItemOperations()
{
    static constexpr Operation operations[] = {
        On<Items>("item/info"),
        On<MarkSeen>("item/update"),
        On<OpenBoxes>("item/random/draw"),
        On<ExchangeFragments>("item/characterLimitBreak/exchange"),
    };
    return operations;
}

}
