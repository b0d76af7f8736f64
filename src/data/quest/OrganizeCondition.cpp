#include "data/quest/OrganizeCondition.h"

namespace data::rt {

namespace {

using Condition = Master::OrganizeConditionRecord;
using enum OrganizeConditionType;

bool IsAboutZur(OrganizeConditionType type)
{
    return type == ZurWeaponKind || type == ZurNationality || type == ZurGeneration || type == ZurRarity;
}

bool Compares(Condition const& condition, int value)
{
    int const wanted = condition.ConditionValue1();
    return condition.conditionValue3 == 1 ? value <= wanted : condition.conditionValue3 == 2 ? value >= wanted : value == wanted;
}

bool Contains(std::vector<int> const& values, int value)
{
    return std::ranges::find(values, value) != values.end();
}

/// The value of a pilot that a condition compares; none if it doesn't compare one.
std::optional<int> ComparedValue(OrganizeConditionType type, Character const& pilot)
{
    switch (type)
    {
    case CharacterExceedLimitStage: return pilot.ExceedLimitStage();
    case CharacterRarity: return int(pilot.MasterRow().rarity);
    case CharacterLevel: return pilot.Level();
    default: return std::nullopt;
    }
}

bool Matches(Condition const& condition, Character const& pilot, bool isTower)
{
    auto const& master = pilot.MasterRow();
    if (condition.condition == CharacterCategory)
        return (int(master.attribute) == condition.ConditionValue1()) != isTower;
    if (condition.condition == CharacterNationarity)
        return Contains(master.nationalities(), condition.ConditionValue1());
    auto const value = ComparedValue(condition.condition, pilot);
    return value && Compares(condition, *value);
}

bool Matches(Condition const& condition, ZUR const& zur)
{
    auto const& master = zur.MasterRow();
    switch (condition.condition)
    {
    case ZurWeaponKind: return Contains(condition._conditionValue1, master.weaponKind);
    case ZurNationality: return Contains(master.nationalities(), condition.ConditionValue1());
    case ZurGeneration: return Compares(condition, master.generation);
    default: return Compares(condition, int(master.rarity));
    }
}

bool Matches(Condition const& condition, Unit const& unit, bool isTower)
{
    if (condition.condition == NoSuport)
        return unit.supportCharacter != nullptr;
    if (condition.condition == NoLending)
        return unit.isLending;
    if (IsAboutZur(condition.condition))
        return unit.zur && Matches(condition, *unit.zur);
    return unit.character && Matches(condition, *unit.character, isTower);
}

}

std::vector<int> FindBreaking(Condition const& condition, SquadSlots squad, bool isTower)
{
    std::vector<bool> matches;
    for (auto const& unit : squad)
        matches.push_back(Matches(condition, unit, isTower));
    auto const count = std::ranges::count(matches, true);
    int const wanted = condition.conditionValue2;

    bool const mustAll = wanted == 4;
    bool const tooFew = wanted != 0 && condition.conditionValue4 == 2 && count < wanted;
    bool const tooMany = wanted == 0 || (!mustAll && condition.conditionValue4 == 1 && count > wanted);

    std::vector<int> breaking;
    for (int place = 0; place < int(squad.size()); ++place)
    {
        bool const isFilled = IsAboutZur(condition.condition) ? squad[place].zur != nullptr : squad[place].character != nullptr;
        if (matches[place] ? tooMany : isFilled && (mustAll || tooFew))
            breaking.push_back(place);
    }
    return breaking;
}

bool IsMetByPilots(Condition const& condition, std::span<std::shared_ptr<Character> const> pilots)
{
    bool const isAboutPilots = condition.condition >= CharacterCategory && condition.condition <= CharacterLevel;
    auto const count = std::ranges::count_if(pilots, [&](auto const& pilot) {
        if (!pilot || !isAboutPilots)
            return false;
        auto const value = ComparedValue(condition.condition, *pilot);
        if (!value)
            return Matches(condition, *pilot, false);
        return condition.conditionValue3 == 2 ? *value >= condition.ConditionValue1() : *value <= condition.ConditionValue1();
    });
    return condition.conditionValue4 == 2 ? count >= condition.conditionValue2 : count <= condition.conditionValue2;
}

}
