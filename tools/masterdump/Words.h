// What the views have in common: lines, and things of many tables in words.
#pragma once

#include "data/runtime/ItemContainer.h"
#include "master/skill/BaseSkill.h"

namespace ziz::Master {

/// One line, so many steps to the right.
template <class... Values>
void Line(int depth, fmt::format_string<Values...> format, Values&&... values)
{
    fmt::print("{:{}}{}\n", "", depth * 2, fmt::format(format, std::forward<Values>(values)...));
}

/// A value as content/ names it; its number if it has no name.
template <class Enum>
std::string Word(Enum value)
{
    auto name = ToString(value);
    return name.empty() ? std::to_string(int(value)) : std::string(name);
}

/// The texts with ", " between them, without the empty ones; "none" if there are no others.
std::string Joined(std::vector<std::string> texts);

/// "3 x 星のかけら"
std::string Amount(ItemContainerType type, int id, int amount);
inline std::string Amount(int itemId, int amount) { return itemId > 0 ? Amount(ItemContainerType::Item, itemId, amount) : ""; }

template <class Record>
std::string Amount(Record const& row) { return Amount(row.itemType, row.itemId, row.amount); }

template <class Records>
std::string Amounts(Records const& rows)
{
    std::vector<std::string> texts;
    for (auto const* row : rows)
        texts.push_back(Amount(*row));
    return Joined(std::move(texts));
}

std::string Enemies(std::vector<StageEnemyRecord const*> const& rows);
std::string Rewards(std::vector<StageRewardRecord const*> const& rows);

/// Each with what it really asks, which its title may not say.
std::string Conditions(std::vector<OrganizeConditionRecord const*> const& rows);

std::string Countries(Nationalities const& of);

/// When an effect starts, and what it then does to whom.
void PrintEffect(int depth, SkillEffect const& effect);

}
