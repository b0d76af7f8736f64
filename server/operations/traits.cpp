// ZURs and weapons get other traits, drawn by lot.
#include "api/UnitRecords.h"
#include "data/guide/Growth.h"
#include "data/runtime/Weapon.h"
#include "master/mecha/Zur.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"
#include "utility/Hash.h"

namespace server {

using data::rt::GeneralItem, data::rt::GeneralItemId;

namespace {

RANDOM_REROLL_RES Tell(Reroll const& reroll)
{
    RANDOM_REROLL_RES reply;
    reply.diceCode = reroll.diceCode;
    reply.randomPropertyId1 = reroll.properties[0];
    reply.randomPropertyId2 = reroll.properties[1];
    reply.randomPropertyId3 = reroll.properties[2];
    return reply;
}

/// What was drawn waits for the player's decision, also while the program is closed: who asks again gets the same, and pays nothing.
template <class Pay>
RANDOM_REROLL_RES Draw(PlayerData& player, int64_t unitId, std::vector<Master::RandomPropertyTableRecord const*> const& table, Pay pay)
{
    auto const waiting = std::ranges::find(player.rerolls, unitId, &Reroll::unitId);
    if (waiting != player.rerolls.end())
        return Tell(*waiting);
    if (table.empty())
        throw Refusal(Code::Malformed, "this has no properties to be drawn");
    pay();
    auto const drawn = data::rt::DrawProperties(table);
    player.rerolls.push_back({ToHex(RandomBytes(8)), unitId, {drawn.begin(), drawn.end()}});
    return Tell(player.rerolls.back());
}

RANDOM_REROLL_RES RerollZur(Player& player, ZUR_RANDOM_REROLL_REQ const& request)
{
    auto const& zur = Owned(player.data.userZurData, request.userZurId);
    auto const& master = Master::OrDefault(Master::ZurMaster::GetById(zur.zurId, zur.exceedLimitStage));
    return Draw(player.data, zur.id, Master::ZurRandomPropertyMaster::GetByTableId(master.randomPropertyTableId), [&] {
        if (request.zurPartsAmount < 0 || request.reRollPartsAmount < 0 || request.zurPartsAmount + int64_t(request.reRollPartsAmount) < master.rerollItemAmount)
            throw Refusal(Code::NotEnough, fmt::format("{} fragments are needed", master.rerollItemAmount));
        PayItem(player.data, master.rerollItemId, request.zurPartsAmount);
        PayItem(player.data, GeneralItemId(GeneralItem::TraitFragment, master.rarity), request.reRollPartsAmount);
    });
}

/// Without a dice code nothing waits.
RANDOM_REROLL_RES WaitingTraits(PlayerView const& player, ZUR_RANDOM_REROLL_REQ const& request)
{
    auto const waiting = std::ranges::find(player.data.rerolls, request.userZurId, &Reroll::unitId);
    return waiting == player.data.rerolls.end() ? RANDOM_REROLL_RES() : Tell(*waiting);
}

RANDOM_REROLL_RES RerollWeapon(Player& player, WEAPON_RANDOM_REROLL_REQ const& request)
{
    auto const& weapon = Owned(player.data.userWeaponData, request.userWeaponId);
    int const table = Master::OrDefault(Master::WeaponMaster::GetById(weapon.weaponId)).randomPropertyTableId;
    return Draw(player.data, weapon.id, Master::WeaponRandomPropertyMaster::GetByTableId(table), [] {});
}

template <auto table>
ChangedRecords Decide(Player& player, RANDOM_DECIDE_REQ const& request)
{
    auto const waiting = std::ranges::find(player.data.rerolls, request.diceCode, &Reroll::diceCode);
    if (waiting == player.data.rerolls.end())
        throw Refusal(Code::Malformed, "nothing was drawn");
    auto const reroll = *waiting;
    player.data.rerolls.erase(waiting);
    auto& unit = Owned(player.data.*table, reroll.unitId);
    if (request.action != 1)
        return {};
    unit.randomPropertyId_1 = reroll.properties[0];
    unit.randomPropertyId_2 = reroll.properties[1];
    unit.randomPropertyId_3 = reroll.properties[2];
    return {};
}

}

Operations TraitOperations()
{
    static constexpr Operation operations[] = {
        On<Decide<&PlayerData::userWeaponData>>("weapon/random/decide"),
        On<RerollWeapon>("weapon/random/reRoll"),
        On<Decide<&PlayerData::userZurData>>("zur/random/decide"),
        On<RerollZur>("zur/random/reRoll"),
        On<WaitingTraits>("zur/random/waiting"),
    };
    return operations;
}

}
