// Pilots, ZURs and weapons grow, change, and are taken apart.
#include "api/UnitRecords.h"
#include "data/guide/Growth.h"
#include "data/runtime/ItemData.h"
#include "data/runtime/Weapon.h"
#include "master/character/Character.h"
#include "master/character/CharacterLimitBreak.h"
#include "master/mecha/RecyclePoint.h"
#include "master/mecha/Zur.h"
#include "master/mecha/ZurLimitBreak.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/ZurSkill.h"
#include "server/Armoury.h"
#include "server/Belongings.h"
#include "server/Growth.h"
#include "server/Missions.h"
#include "server/Rewards.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"
#include "utility/Hash.h"

namespace server {

using data::rt::GeneralItem, data::rt::GeneralItemId;

namespace {

/// What fragments of ZURs are exchanged for.
constexpr int exchangedFragment = 999;
constexpr int highestSkillLevel = 10;

template <class Member>
void Set(Member& member, std::optional<Member> const& wanted)
{
    member = wanted.value_or(member);
}

ChangedRecords UpdateCharacters(Player& player, CHARACTER_UPDATE_REQ const& request)
{
    for (auto const& change : request.character)
    {
        auto& pilot = Owned(player.data.userCharacterData, change.id);
        Set(pilot.isNew, change.isNew);
        Set(pilot.skinId, change.skinId);
    }
    return {};
}

/// Pays what the next level costs, and reaches it.
template <class SkillMaster>
void RaiseSkill(Player& player, int skillId, int rank, int& level)
{
    auto const* skill = SkillMaster::GetBySkillId(skillId, rank, level);
    auto const* cost = skill ? skill->GetStrengthen(std::max(level, 1)) : nullptr;
    if (!cost || level >= highestSkillLevel)
        throw Refusal(Code::Malformed, "this skill can't be raised");
    Pay(player.data, BillingType::Money, cost->money);
    for (auto const& [itemId, amount] : {std::pair(cost->itemId_1, cost->itemAmount_1), std::pair(cost->itemId_2, cost->itemAmount_2),
                                         std::pair(cost->itemId_3, cost->itemAmount_3), std::pair(cost->itemId_4, cost->itemAmount_4)})
        if (itemId > 0 && amount > 0)
            PayItem(player.data, itemId, amount);
    level = std::max(level, 1) + 1;
    Count(player.data, Deed::RaiseSkill);
}

ChangedRecords RaiseCharacterSkill(Player& player, CHARACTER_STRENGTHEN_REQ const& request)
{
    auto& pilot = Owned(player.data.userCharacterData, request.userCharacterId);
    auto const& master = Master::OrDefault(Master::CharacterMaster::GetById(pilot.characterId, pilot.exceedLimitStage));
    auto const own = [](int id, int standard) { return id != 0 ? id : standard; };
    int const stage = pilot.exceedLimitStage;
    switch (request.skillKind)
    {
    case CharacterSkillKind::CharacterSkill:
        RaiseSkill<Master::CharacterSkillMaster>(player, own(pilot.characterSkillId, master.characterSkillId), stage, pilot.characterSkillLv);
        return {};
    case CharacterSkillKind::PassiveSkill:
        RaiseSkill<Master::PassiveSkillMaster>(player, own(pilot.passiveSkillId, master.passiveSkillId), stage, pilot.passiveSkillLv);
        return {};
    case CharacterSkillKind::ExPassiveSkill:
        RaiseSkill<Master::PassiveSkillMaster>(player, own(pilot.exPassiveSkillId, master.exPassiveSkillId), stage, pilot.exPassiveSkillLv);
        return {};
    }
    throw Refusal(Code::Malformed, "pilots have no such skill");
}

ChangedRecords RaiseZurSkill(Player& player, ZUR_SKILLUP_REQ const& request)
{
    auto& zur = Owned(player.data.userZurData, request.userZurId);
    auto const& master = Master::OrDefault(Master::ZurMaster::GetById(zur.zurId, zur.exceedLimitStage));
    auto const own = [](int id, int standard) { return id != 0 ? id : standard; };
    int const stage = zur.exceedLimitStage;
    switch (request.skillKind)
    {
    case ZurSkillKind::ZurSkill:
        RaiseSkill<Master::ZurSkillMaster>(player, own(zur.zurSkillId, master.zurSkillId), stage, zur.zurSkillLv);
        return {};
    case ZurSkillKind::PassiveSkill_1:
        RaiseSkill<Master::PassiveSkillMaster>(player, own(zur.passiveSkillId_1, master.passiveSkillId_1), stage, zur.passiveSkillLv_1);
        return {};
    case ZurSkillKind::PassiveSkill_2:
        RaiseSkill<Master::PassiveSkillMaster>(player, own(zur.passiveSkillId_2, master.passiveSkillId_2), stage, zur.passiveSkillLv_2);
        return {};
    }
    throw Refusal(Code::Malformed, "ZURs have no such skill");
}

/// What several limit-break stages cost, added up.
struct Cost
{
    int64_t money = 0;
    std::map<int, int64_t> items;
};

/// General fragments may stand in for some of the unit's own.
void PayLimitBreak(Player& player, Cost const& cost, int ownFragment, int ownAmount, int generalFragment, int generalAmount)
{
    Pay(player.data, BillingType::Money, cost.money);
    for (auto const& [itemId, needed] : cost.items)
    {
        if (itemId != ownFragment)
        {
            PayItem(player.data, itemId, needed);
            continue;
        }
        if (ownAmount < 0 || generalAmount < 0 || int64_t(ownAmount) + generalAmount < needed)
            throw Refusal(Code::NotEnough, fmt::format("{} fragments are needed", needed));
        int const own = int(std::min<int64_t>(ownAmount, needed));
        PayItem(player.data, ownFragment, own);
        PayItem(player.data, generalFragment, needed - own);
    }
}

void CheckStage(int from, int64_t to, bool exists)
{
    if (to <= from || !exists)
        throw Refusal(Code::Malformed, "this stage can't be reached");
}

ChangedRecords BreakCharacterLimit(Player& player, CHARACTER_EXCEEDLIMIT_REQ const& request)
{
    auto& pilot = Owned(player.data.userCharacterData, request.userCharacterId);
    auto const* reached = Master::CharacterMaster::GetById(pilot.characterId, int(request.nextStage));
    CheckStage(pilot.exceedLimitStage, request.nextStage, reached);
    Cost total;
    for (int stage = pilot.exceedLimitStage + 1; stage <= request.nextStage; ++stage)
    {
        auto const* cost = Master::CharacterExceedLimitMaterialMaster::GetExceedLimit(reached->exceedLimitMaterialId, stage);
        CheckStage(0, stage, cost);
        total.money += cost->money;
        total.items[cost->itemId] += cost->itemAmount;
        total.items[cost->itemId2] += cost->itemAmount2;
    }
    total.items.erase(0);
    auto const* own = Master::ItemMaster::First([&](Master::ItemRecord const& item) {
        return item.itemKind == ItemKind::CharacterExceedLimit && item.param_1 == pilot.characterId;
    });
    PayLimitBreak(player, total, own ? own->id : 0, request.characterPartsAmount, GeneralItemId(GeneralItem::PilotFragment, reached->rarity),
                  request.exceedLimitPartsAmount);
    pilot.exceedLimitStage = int(request.nextStage);
    Count(player.data, Deed::BreakLimit);
    return {};
}

ChangedRecords BreakZurLimit(Player& player, ZUR_EXCEEDLIMIT_REQ const& request)
{
    auto& zur = Owned(player.data.userZurData, request.userZurId);
    auto const* reached = Master::ZurMaster::GetById(zur.zurId, request.nextStage);
    CheckStage(zur.exceedLimitStage, request.nextStage, reached);
    Cost total;
    for (int stage = zur.exceedLimitStage + 1; stage <= request.nextStage; ++stage)
    {
        auto const* cost = Master::ZurExceedLimitMaterialMaster::GetExceedLimit(reached->exceedLimitMaterialId, stage);
        CheckStage(0, stage, cost);
        total.money += cost->money;
        total.items[cost->itemId] += cost->itemAmount;
    }
    total.items.erase(0);
    PayLimitBreak(player, total, reached->rerollItemId, request.zurPartsAmount, GeneralItemId(GeneralItem::ZurFragment, reached->rarity),
                  request.exceedLimitPartsAmount);
    zur.exceedLimitStage = request.nextStage;
    zur.durable = reached->durable;
    zur.reload = reached->reload;
    Count(player.data, Deed::BreakLimit);
    return {};
}

ChangedRecords ChargeExp(Player& player, CHARACTER_EXP_CHARGE_REQ const& request)
{
    auto& pilot = Owned(player.data.userCharacterData, request.userCharacterId);
    int64_t exp = 0;
    for (auto const& [itemId, amount] : request.items)
    {
        auto const& item = Known<Master::ItemMaster>(itemId);
        if (item.itemKind != ItemKind::ExpAdd || amount < 1)
            throw Refusal(Code::Malformed, "this brings no experience");
        PayItem(player.data, itemId, amount);
        exp += int64_t(item.param_1) * amount;
    }
    AddExp(player.data, pilot, int(std::min<int64_t>(exp, std::numeric_limits<int>::max())));
    return {};
}

/// Nobody is in a squad twice.
ChangedRecords UpdateSquads(Player& player, ORGANIZE_UPDATE_REQ const& request)
{
    auto& data = player.data;
    for (auto const& change : request.organize)
    {
        auto& place = Owned(data.userOrganizeData, change.id);
        CheckOwnedOrNone(data.userCharacterData, change.userCharacterId);
        CheckOwnedOrNone(data.userCharacterData, change.supportUserCharacterId);
        CheckOwnedOrNone(data.userZurData, change.userZurId);
        place.userCharacterId = change.userCharacterId;
        place.supportUserCharacterId = change.supportUserCharacterId;
        place.userZurId = change.userZurId;
    }
    for (auto const& one : data.userOrganizeData.data)
        for (auto const& other : data.userOrganizeData.data)
            if (one->id < other->id && one->organizeNumber == other->organizeNumber &&
                ((one->userCharacterId != 0 && one->userCharacterId == other->userCharacterId) || (one->userZurId != 0 && one->userZurId == other->userZurId)))
                throw Refusal(Code::Malformed, "a pilot or ZUR has two places in a squad");
    CheckTutorialStep(request.tutorialStep);
    data.tutorialStep = std::max(data.tutorialStep, request.tutorialStep);
    Count(data, Deed::FormSquad);
    return {};
}

APP_SETUP_RES SetUp(Player& player, APP_SETUP_REQ const& request)
{
    auto& places = player.data.userOrganizeData.data;
    if (request.pattern < 1 || request.pattern > 2 || player.data.tutorialStep > TutorialStep::AppSetup || places.size() < 2)
        throw Refusal(Code::Malformed, "there is no such beginning");
    CheckTutorialStep(request.tutorialStep);
    player.data.tutorialStep = std::max(player.data.tutorialStep, request.tutorialStep);
    if (request.pattern == 2)
    {
        std::swap(places[0]->userCharacterId, places[1]->userCharacterId);
        std::swap(places[0]->userZurId, places[1]->userZurId);
    }
    APP_SETUP_RES reply;
    for (auto const& pilot : player.data.userCharacterData.data)
        reply.acquiredItem.push_back({ItemContainerType::Character, pilot->characterId, 1});
    for (auto const& zur : player.data.userZurData.data)
        reply.acquiredItem.push_back({ItemContainerType::Zur, zur->zurId, 1});
    return reply;
}

RECYCLE_RES Recycled(Player& player, int64_t points)
{
    player.data.userStatus.recyclePoint += points;
    Count(player.data, Deed::Recycle);
    RECYCLE_RES reply;
    reply.recyclePoint = int(player.data.userStatus.recyclePoint);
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
    for (int64_t id : request.recycleWeaponId)
    {
        data::rt::Weapon weapon;
        weapon.Init(player.data.userWeaponData.getById(id));
        if (Owned(player.data.userWeaponData, id).isLocked || weapon.cannotRecycle())
            throw Refusal(Code::Malformed, "this weapon can't be recycled");
        points += weapon.RecyclePoint();
        player.data.userWeaponData.remove({&id, 1});
    }
    player.data.userZurData.removeWeapons(request.recycleWeaponId);
    return Recycled(player, points);
}

/// A weapon is carried by one ZUR, of its own kind.
void Arm(PlayerData& player, UserZur& zur, int64_t userWeaponId)
{
    if (userWeaponId != 0)
    {
        auto const& weapon = Owned(player.userWeaponData, userWeaponId);
        auto const& master = Master::OrDefault(Master::ZurMaster::GetById(zur.zurId, zur.exceedLimitStage));
        if (Master::OrDefault(Master::WeaponMaster::GetById(weapon.weaponId)).weaponKind != master.weaponKind)
            throw Refusal(Code::Malformed, "this ZUR can't carry such weapons");
        player.userZurData.removeWeapons({&userWeaponId, 1});
        Count(player, Deed::ArmZur);
    }
    zur.userWeaponId = userWeaponId;
}

ChangedRecords UpdateZurs(Player& player, ZUR_UPDATE_REQ const& request)
{
    for (auto const& change : request.zur)
    {
        auto& zur = Owned(player.data.userZurData, change.id);
        Set(zur.isNew, change.isNew);
        Set(zur.isLocked, change.isLocked);
        if (change.userWeaponId)
            Arm(player.data, zur, *change.userWeaponId);
    }
    return {};
}

ChangedRecords UpdateWeapons(Player& player, WEAPON_UPDATE_REQ const& request)
{
    for (auto const& change : request.weapon)
    {
        auto& weapon = Owned(player.data.userWeaponData, change.id);
        Set(weapon.isNew, change.isNew);
        Set(weapon.isLocked, change.isLocked);
    }
    return {};
}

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
    auto const drawn = DrawProperties(table);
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

ZUR_DISASSEMBLY_RES Disassemble(Player& player, ZUR_DISASSEMBLY_REQ const& request)
{
    ZUR_DISASSEMBLY_RES reply;
    for (int64_t id : request.userZurId)
    {
        auto const zur = Owned(player.data.userZurData, id);
        auto const& master = Master::OrDefault(Master::ZurMaster::GetById(zur.zurId, zur.exceedLimitStage));
        auto const* point = Master::RecyclePointMaster::GetRecyclePoint(RecycleKind::Zur, master.rarity, zur.exceedLimitStage);
        bool const isUsed = player.data.userOrganizeData.First(&UserOrganize::userZurId, id) != nullptr;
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
    GiveItem(player.data, exchangedFragment, total);
    reply.exchangedItems = {{ItemContainerType::Item, exchangedFragment, total}};
    return reply;
}

}

Operations GrowthOperations()
{
    static constexpr Operation operations[] = {
        On<SetUp>("app/setup"),
        On<BreakCharacterLimit>("character/exceedLimit"),
        On<ChargeExp>("character/exp/charge"),
        On<RaiseCharacterSkill>("character/skillUp"),
        On<UpdateCharacters>("character/update"),
        On<ExchangeParts>("item/zurParts/exchange"),
        On<UpdateSquads>("organize/update"),
        On<RecycleParts>("recycle/parts"),
        On<RecycleWeapons>("recycle/weapon"),
        On<Decide<&PlayerData::userWeaponData>>("weapon/random/decide"),
        On<RerollWeapon>("weapon/random/reRoll"),
        On<UpdateWeapons>("weapon/update"),
        On<Assemble>("zur/assemble"),
        On<Disassemble>("zur/disassemble"),
        On<BreakZurLimit>("zur/exceedLimit"),
        On<Decide<&PlayerData::userZurData>>("zur/random/decide"),
        On<RerollZur>("zur/random/reRoll"),
        On<WaitingTraits>("zur/random/waiting"),
        On<RaiseZurSkill>("zur/skillUp"),
        On<UpdateZurs>("zur/update"),
    };
    return operations;
}

}
