/*
 * Makes buffs and the states that carry them, and tracks which child conditions of a start
 * condition hold.
 */
#include "rules/Buff.h"

#include "rules/Numbers.h"

namespace ziz::Battle {

int BuffStartParam::Value(int number) const { return ToInt(values[size_t(number - 1)]); }
int BuffParam::IntValue(int number) const { return ToInt(Value(number)); }

// Numbers are kept once each, since IsOperationFulfilled compares how many have passed with how
// many children there are.
void BuffStartParam::SetPassed(int no)
{
    bool const isChild = std::ranges::any_of(children, [&](auto const* child) { return child->no == no; });
    if (isChild && !HasPassed(no))
        passed.push_back(no);
}

// Without children, OperationAnd holds at once and OperationOr never does.
bool BuffStartParam::IsOperationFulfilled() const
{
    return (startType == SkillConditionKind::OperationAnd && passed.size() >= children.size())
        || (startType == SkillConditionKind::OperationOr && !passed.empty());
}

Buff MakeBuff(Master::SkillValue const& effect, std::shared_ptr<BuffStartParam> start, CalcSkillType cause)
{
    auto buff = std::make_shared<BuffParam>();
    buff->parameterID = effect.parameterId;
    buff->values = effect.values;
    buff->memo1 = effect.memos[0];
    buff->targetType = effect.target;
    buff->startParam = std::move(start);
    buff->attackType = cause;
    return buff;
}

AbnormalParam::AbnormalParam(Master::AbnormalConditionRecord const& row, Buff buff)
    : abnormalID(row.id), row(&row), buff(std::move(buff)), duration(row.duration), maxStacks(row.stackLimit)
{
    // this-> is needed: the parameter of the same name is empty after the move. The buff needs a
    // startParam, and others that share it become Always too.
    this->buff->isAbnormal = true;
    this->buff->abnormalID = row.id;
    this->buff->isPending = false;
    this->buff->startParam->startType = SkillConditionKind::Always;
}

void AbnormalParam::SetStacks(int stacks)
{
    curStacks = stacks;
    buff->stacks = stacks;
}

void AbnormalParam::Reset(float newDuration)
{
    // Value(2) restarts the tick. With 5 seconds left, a new duration of 3 leaves 5.
    if (buff->IsDot())
        buff->curTick = buff->Value(2);
    duration = std::max(duration, newDuration);
}

int AbnormalParam::IconSlot() const
{
    // An unreadable icon counts as 1. Icon 3 gives slot 2 for a buff and 6 for a debuff.
    int const icon = ParseNumber<int>(row->icon).value_or(1);
    return icon >= 1 && icon <= 4 ? icon - 1 + (IsDebuff() ? 4 : 0) : -1;
}

}
