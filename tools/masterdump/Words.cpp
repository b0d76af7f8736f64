/*
 * Turns amounts, enemies, rewards, squad conditions and skill effects into text for the views. The
 * list helpers make one text for each row and pass them to Joined, which settles how empty texts
 * and empty lists look. Effects are printed directly, since they form a tree: conditions lead to
 * states, and a state may inflict further states.
 */
#include "Words.h"

#include "master/battle/Enemy.h"
#include "master/skill/AbnormalCondition.h"

namespace ziz::Master {

namespace {

/// Without the zeros at the end.
template <class Numbers>
std::string Parameters(Numbers const& numbers)
{
    // The search runs from the end to the last number that is not 0, and base() then points just
    // behind it. Zeros in between stay, so positions can still be told: 5, 0, 3, 0, 0 gives " (5,
    // 0, 3)". All zeros give an empty text.
    auto last = std::ranges::find_if(numbers.rbegin(), numbers.rend(), [](auto number) { return number != 0; });
    return last == numbers.rend() ? "" : fmt::format(" ({})", fmt::join(numbers.begin(), last.base(), ", "));
}

std::string Condition(BaseSkillRecord const& node)
{
    // A node that is no operation is a leaf and ends the recursion.
    if (!node.IsOperation())
        return Word(node.conditionKind) + Parameters(node.ConditionParams());

    std::vector<std::string> parts;
    for (auto const* child : node.children)
        parts.push_back(Condition(*child));
    // Any operation other than OperationAnd is written with " or ".
    return fmt::format("{}", fmt::join(parts, node.conditionKind == SkillConditionKind::OperationAnd ? " and " : " or "));
}

/// States may inflict each other without end.
constexpr int DeepestState = 6;

void PrintState(int depth, AbnormalConditionRecord const& state)
{
    auto const effect = state.Effect();
    Line(depth, "{}: {}{} on {}{}", state.name, Word(effect.parameterId), Parameters(effect.values), Word(effect.target),
         state.duration > 0 ? fmt::format(", for {} s", state.duration) : "");

    // For ApplyAbnormal the first value is the id of the state to inflict. The depth of the text
    // also bounds the recursion: PrintSkill's states start at depth 2, so a chain that comes back
    // to itself stops after five, at depth 6.
    if (effect.parameterId == SkillParameterKind::ApplyAbnormal && depth < DeepestState)
        for (auto const* inflicted : AbnormalConditionMaster::GetById(int(effect.values[0])))
            PrintState(depth + 1, *inflicted);
}

std::string Value(OrganizeConditionRecord const& condition)
{
    if (condition._conditionValue1.empty())
        return "";
    // The value 60 gives " at most 60" if conditionValue3 is 1, " at least 60" if it is 2, and "
    // 60" otherwise. Several values are joined as in "1/4".
    auto const comparison = condition.conditionValue3 == 1 ? "at most " : condition.conditionValue3 == 2 ? "at least " : "";
    return fmt::format(" {}{}", comparison, fmt::join(condition._conditionValue1, "/"));
}

std::string Slots(OrganizeConditionRecord const& condition)
{
    // 0 and 4 are answered before conditionValue4 is looked at, so the comparison matters only for
    // other counts. A count of 2 gives "at most 2 slots" if conditionValue4 is 1 and "at least 2
    // slots" if it is 2; any other comparison is told as no limit.
    if (condition.conditionValue2 == 0)
        return "no slot";
    if (condition.conditionValue2 == 4)
        return "every slot";
    if (condition.conditionValue4 != 1 && condition.conditionValue4 != 2)
        return "NO MATTER how many slots";
    return fmt::format("at {} {} slots", condition.conditionValue4 == 1 ? "most" : "least", condition.conditionValue2);
}

}

// The texts are taken by value because the empty ones are erased in place; callers that no longer
// need theirs move them in.
std::string Joined(std::vector<std::string> texts)
{
    std::erase(texts, "");
    return texts.empty() ? "none" : fmt::format("{}", fmt::join(texts, ", "));
}

std::string Amount(ItemContainerType type, int id, int amount)
{
    return fmt::format("{} x {}", amount, data::rt::ItemContainer(type, id, amount).Name());
}

std::string Enemies(std::vector<StageEnemyRecord const*> const& rows)
{
    std::vector<std::string> names;
    for (auto const* row : rows)
        names.push_back(OrDefault(EnemyMaster::GetById(row->enemyId)).Name() + (row->isUnknown ? " (hidden)" : ""));
    return Joined(std::move(names));
}

std::string Rewards(std::vector<StageRewardRecord const*> const& rows)
{
    std::vector<std::string> texts;
    // A weight of 0 is left out, so that only the slot type stands in the brackets.
    for (auto const* row : rows)
        texts.push_back(fmt::format("{} ({}{})", Amount(*row), Word(row->slotType), row->weight ? fmt::format(" {}", row->weight) : ""));
    return Joined(std::move(texts));
}

std::string Conditions(std::vector<OrganizeConditionRecord const*> const& rows)
{
    std::vector<std::string> texts;
    for (auto const* row : rows)
        texts.push_back(fmt::format("{} ({}{} in {})", row->title, Word(row->condition), Value(*row), Slots(*row)));
    return Joined(std::move(texts));
}

std::string Countries(Nationalities const& of)
{
    std::vector<std::string> names;
    for (auto const* nationality : of.nationalityInfos())
        names.push_back(nationality->name);
    return Joined(names);
}

void PrintEffect(int depth, SkillEffect const& effect)
{
    auto const [min, max] = std::pair(effect.attackCountMin, effect.attackCountMax);
    // -1 for both bounds marks an effect that comes before the hits; 1 and 3 give "at attacks 1 to
    // 3".
    auto const time = min == -1 && max == -1 ? "before the hits" : fmt::format("at attacks {} to {}", min, max);

    for (auto const* condition : effect.conditions)
    {
        Line(depth, "{}, {}:", Condition(*condition), time);
        // The states hang on the condition's effectId. A condition without any still gets its
        // heading line.
        for (auto const* state : AbnormalConditionMaster::GetById(condition->effectId))
            PrintState(depth + 1, *state);
    }
}

}
