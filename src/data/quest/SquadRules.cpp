#include "data/quest/SquadRules.h"

#include "data/quest/ExpeditionTeam.h"
#include "data/quest/QuestCourse.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/Tables.h"

#include <set>

namespace data::rt {

namespace {

using enum SquadFault;

constexpr size_t GuardPlace = Group::Size - 1;

bool IsManned(Unit const& unit)
{
    return unit.character && unit.zur;
}

/// Only a pilot of the player's own protects the gate.
bool CanGuard(Unit const& unit, Master::DefenseBattleRecord const& gate)
{
    return unit.character && !unit.isLending && (gate.attribute == AttributeType::NONE || unit.character->MasterRow().attribute == gate.attribute);
}

/// In whose list a condition matters. None does for borrowed units.
OrganizeItem ListOf(OrganizeConditionType type)
{
    using enum OrganizeConditionType;
    switch (type)
    {
    case None:
    case NoLending: return OrganizeItem::MaxNum;
    case NoSuport: return OrganizeItem::Support;
    case ZurWeaponKind: return OrganizeItem::Weapon;
    case ZurNationality:
    case ZurGeneration:
    case ZurRarity: return OrganizeItem::ZUR;
    default: return OrganizeItem::Character;
    }
}

}

bool IsArmed(SquadSlots squad)
{
    auto const& runtime = *RuntimeData::Instance();
    return std::ranges::all_of(squad, [&](Unit const& unit) { return !unit.zur || unit.isLending || runtime.GetWeapon(unit.zur->UserWeaponId()); });
}

std::vector<SquadFault> FaultsOf(SquadSlots squad, Master::DefenseBattleRecord const* gate)
{
    auto const isOwn = [](Unit const& unit) { return !unit.isLending; };
    auto own = squad | std::views::filter(isOwn);
    std::vector<SquadFault> faults;
    if (std::ranges::any_of(own, [](Unit const& unit) { return unit.character && !unit.zur; }))
        faults.push_back(PilotWithoutZur);
    if (std::ranges::any_of(own, [](Unit const& unit) { return unit.zur && !unit.character; }))
        faults.push_back(ZurWithoutPilot);
    if (!gate)
        return faults;
    if (std::ranges::count_if(squad, IsManned) < 2)
        faults.push_back(TooFewDefenders);
    if (!IsManned(squad[GuardPlace]))
        faults.push_back(NoGuardian);
    if (!CanGuard(squad[GuardPlace], *gate))
        faults.push_back(GuardianOfOtherAttribute);
    return faults;
}

std::string TextOf(std::vector<SquadFault> const& faults)
{
    static constexpr std::string_view texts[] = {
        "兵装を装備していない機体が編成されています",
        "機体に搭乗していない操縦士が編成されています", "操縦士が搭乗していない機体が編成されています",
        "機体に搭乗した操縦士が部隊に2体以上設定されていません", "部隊の4番目に機体に搭乗した護衛対象が設定されていません",
        "部隊の4番目の操縦士の属性が護衛対象と一致していません"};
    std::string text;
    for (auto const fault : faults)
        text.append(text.empty() ? "" : "\n").append(texts[size_t(fault)]);
    return text;
}

bool StopSortie(std::vector<SquadFault> const& faults)
{
    return std::ranges::any_of(faults, [](SquadFault fault) { return fault != GuardianOfOtherAttribute; });
}

std::array<bool, Group::Size> Breaking(StageDemands const& stage, SquadSlots squad)
{
    std::array<bool, Group::Size> isBreaking{};
    for (auto const* condition : stage.conditions)
        for (int const place : FindBreaking(*condition, squad, stage.isTower))
            isBreaking[size_t(place)] = true;
    return isBreaking;
}

bool IsBarred(StageDemands const& stage, SquadSlots squad) { return std::ranges::any_of(Breaking(stage, squad), std::identity()); }

bool WouldBreak(StageDemands const& stage, LocalOrgs places, int place, OrganizeItem item, int64_t id)
{
    auto const matters = [item](auto const* condition) { return ListOf(condition->condition) == item; };
    if (item == OrganizeItem::MaxNum || std::ranges::none_of(stage.conditions, matters))
        return false;
    places.at(size_t(place)).Held(item) = id;
    for (auto& each : places)
        each.isMercenary = false;
    return Breaking(stage, UnitsOf(places))[size_t(place)];
}

bool WouldBreak(StageDemands const& stage, LocalOrgs places, int place, LocalOrg const& lent)
{
    for (auto& each : places)
        each.isMercenary = false;
    places.at(size_t(place)) = lent;
    return Breaking(stage, UnitsOf(places))[size_t(place)];
}

bool IsOnlyLent(SquadSlots squad)
{
    auto const isOwn = [](Unit const& unit) { return unit.isValid() && !unit.isLending; };
    return std::ranges::any_of(squad, &Unit::isLending) && std::ranges::none_of(squad, isOwn);
}

bool HasTraveller(SquadSlots squad)
{
    auto const away = Travellers();
    auto const isAway = [&](auto const& pilot) { return pilot && away.contains(pilot->Id()); };
    return std::ranges::any_of(squad, [&](Unit const& unit) { return isAway(unit.character) || isAway(unit.supportCharacter); });
}

int FuelOf(SquadSlots squad, bool isMutualFollow)
{
    int own = 0, lent = 0;
    float lentRate = 1;
    for (auto const& unit : squad)
    {
        (unit.isLending ? lent : own) += unit.StaminaRaw();
        if (unit.isLending)
            lentRate = unit.staminaRate;
    }
    return FuelForBattle(own, lent, lentRate, isMutualFollow);
}

int FuelToBegin(StageDemands const& stage, SquadSlots squad, bool isMutualFollow)
{
    return stage.fuel + (stage.isPaidWithUnits ? FuelOf(squad, isMutualFollow) : 0);
}

std::vector<SharedMember> SharedMembers(LocalOrgs const& places, int squad)
{
    constexpr int compared = 5;
    std::vector<SharedMember> shared;
    for (int other = 1; other <= compared; ++other)
    {
        auto const saved = other == squad ? LocalOrgs() : SavedSquad(other);
        for (auto const& [item, id] : {std::pair(OrganizeItem::Character, &LocalOrg::characterId), std::pair(OrganizeItem::ZUR, &LocalOrg::zurId)})
            for (size_t place = 0; place < saved.size(); ++place)
                if (auto const& held = saved[place]; held.*id != 0 && !held.isMercenary && std::ranges::count(places, held.*id, id) > 0)
                    shared.push_back({other, int(place), item, held.*id});
    }
    return shared;
}

std::array<int, 4> PowerOf(SquadSlots squad)
{
    std::array<int, 4> total{};
    for (auto const& unit : squad)
        std::ranges::transform(total, unit.TeamPower(), total.begin(), std::plus());
    return total;
}

std::array<int, Group::Size> LevelBonuses(SquadSlots squad)
{
    std::array<int, Group::Size> bonuses{};
    auto const& leader = squad.front();
    if (!LeadsLevels(leader))
        return bonuses;
    for (size_t place = 1; place < squad.size(); ++place)
        if (auto const& unit = squad[place]; unit.character && !unit.isLending && unit.character->MasterRow().attribute == leader.character->MasterRow().attribute)
            bonuses[place] = std::max(leader.character->Level() - unit.character->Level(), 0);
    return bonuses;
}

}
