// Weapons, parts and ZURs are taken apart, and ZURs are built from fragments.
#include "api/UnitRecords.h"
#include "data/runtime/GeneralItem.h"
#include "data/runtime/ItemData.h"
#include "data/runtime/Weapon.h"
#include "master/mecha/RecyclePoint.h"
#include "master/mecha/Zur.h"
#include "server/Belongings.h"
#include "server/Missions.h"
#include "server/Rewards.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

namespace {

RECYCLE_RES Recycled(Player& player, int64_t points)
{
    player.data.userStatusData.recyclePoint += points;
    Count(player.data, Deed::Recycle);
    RECYCLE_RES reply;
    reply.recyclePoint = int(player.data.userStatusData.recyclePoint);
    reply.givenPoint = int(points);
    return reply;
}

void CheckAmount(size_t amount, int limit)
{
    if (amount < 1 || amount > size_t(limit))
        throw Refusal(Code::Malformed, fmt::format("1 to {} can be chosen at once", limit));
}

RECYCLE_RES RecycleParts(Player& player, RECYCLE_PARTS_REQ const& request)
{
    CheckAmount(request.recyclePart.size(), player.game.constants.recyclePartsLimit);
    int64_t points = 0;
    for (auto const& [itemId, quantity] : request.recyclePart)
    {
        data::rt::Item const item(std::make_shared<UserItem>(), Known<Master::ItemMaster>(itemId));
        if (quantity < 1 || item.RecyclePoint() < 1)
            throw Refusal(Code::Malformed, "this can't be recycled");
        PayItem(player.data, itemId, quantity);
        points += int64_t(item.RecyclePoint()) * quantity;
    }
    return Recycled(player, points);
}

RECYCLE_RES RecycleWeapons(Player& player, RECYCLE_WEAPON_REQ const& request)
{
    CheckAmount(request.recycleWeaponId.size(), player.game.constants.recycleWeaponLimit);
    int64_t points = 0;
    auto const lent = player.data.userZurData.getById(player.data.userStatusData.unitZurId);
    for (int64_t id : request.recycleWeaponId)
    {
        data::rt::Weapon weapon;
        weapon.Init(player.data.userWeaponData.getById(id));
        if (Owned(player.data.userWeaponData, id).isLocked || weapon.cannotRecycle() || (lent && lent->userWeaponId == id))
            throw Refusal(Code::Malformed, "this weapon can't be recycled");
        points += weapon.RecyclePoint();
        player.data.userWeaponData.remove({&id, 1});
    }
    player.data.userZurData.removeWeapons(request.recycleWeaponId);
    return Recycled(player, points);
}

ZUR_DISASSEMBLY_RES Disassemble(Player& player, ZUR_DISASSEMBLY_REQ const& request)
{
    ZUR_DISASSEMBLY_RES reply;
    for (int64_t id : request.userZurId)
    {
        auto const zur = Owned(player.data.userZurData, id);
        auto const& master = Master::OrDefault(Master::ZurMaster::GetById(zur.zurId, zur.exceedLimitStage));
        auto const* point = Master::RecyclePointMaster::GetRecyclePoint(RecycleKind::Zur, master.rarity, zur.exceedLimitStage);
        bool const isUsed = player.data.userStatusData.unitZurId == id || player.data.userOrganizeData.First(&UserOrganize::userZurId, id);
        if (zur.isLocked || master.cannotDisassenle || isUsed || !point)
            throw Refusal(Code::Malformed, "this ZUR can't be taken apart");
        player.data.userZurData.remove({&id, 1});
        GiveItem(player.data, master.rerollItemId, point->point);
        reply.part.push_back({master.rerollItemId, point->point});
    }
    return reply;
}

ChangedRecords Assemble(Player& player, ZUR_ASSEMBLY_REQ const& request)
{
    auto const& fragment = Known<Master::ItemMaster>(request.itemId);
    Goods const zur{ItemContainerType::Zur, fragment.param_1, 1};
    if (fragment.itemKind != ItemKind::Fragment || fragment.param_2 < 1 || !Master::ZurMaster::GetById(fragment.param_1, 1))
        throw Refusal(Code::Malformed, "no ZUR is built from this");
    if (!HasRoom(player.data, zur))
        throw Refusal(Code::SoldOut, "the hangar is full");
    PayItem(player.data, fragment.id, fragment.param_2);
    Give(player.data, zur);
    Count(player.data, Deed::BuildZur);
    return {};
}

ZURPARTS_EXCHANGE_RES ExchangeParts(Player& player, ZURPARTS_EXCHANGE_REQ const& request)
{
    ZURPARTS_EXCHANGE_RES reply;
    int total = 0;
    for (auto const& [itemId, amount] : request.exchangeZurParts)
    {
        auto const& fragment = Known<Master::ItemMaster>(int(itemId));
        if (fragment.itemKind != ItemKind::Fragment || fragment.param_3 < 1 || amount < 1)
            throw Refusal(Code::Malformed, "this can't be exchanged");
        PayItem(player.data, fragment.id, amount);
        total += fragment.param_3 * amount;
    }
    GiveItem(player.data, data::rt::ExchangedFragment, total);
    reply.exchangedItems = {{ItemContainerType::Item, data::rt::ExchangedFragment, total}};
    return reply;
}

}

Operations RecyclingOperations()
{
    static constexpr Operation operations[] = {
        On<ExchangeParts>("item/zurParts/exchange"),
        On<RecycleParts>("recycle/parts"),
        On<RecycleWeapons>("recycle/weapon"),
        On<Assemble>("zur/assemble"),
        On<Disassemble>("zur/disassemble"),
    };
    return operations;
}

}
