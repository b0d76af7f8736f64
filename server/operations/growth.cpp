// Pilots and ZURs grow: by experience, skills and limit breaks.
#include "api/UnitRecords.h"
#include "data/guide/Growth.h"
#include "master/character/Character.h"
#include "master/character/CharacterLimitBreak.h"
#include "master/mecha/Zur.h"
#include "master/mecha/ZurLimitBreak.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/ZurSkill.h"
#include "server/Belongings.h"
#include "server/Growth.h"
#include "server/Missions.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

using data::rt::GeneralItem, data::rt::GeneralItemId;

namespace {

constexpr int highestSkillLevel = 10;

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
    SetLimitBreak(zur, request.nextStage);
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

}

Operations GrowthOperations()
{
    static constexpr Operation operations[] = {
        On<BreakCharacterLimit>("character/exceedLimit"),
        On<ChargeExp>("character/exp/charge"),
        On<RaiseCharacterSkill>("character/skillUp"),
        On<BreakZurLimit>("zur/exceedLimit"),
        On<RaiseZurSkill>("zur/skillUp"),
    };
    return operations;
}

}
