#include "rules/DamageReductions.h"

namespace ziz::Battle {

void DamageReductions::Add(BuffParam const& buff, float duration)
{
    Key const key{buff.IntValue(3) == 1, DamageReduceCase(buff.IntValue(4)), AttributeType(buff.IntValue(5))};
    auto group = std::ranges::find(groups, key, &Group::key);
    if (group == groups.end())
        group = groups.insert(group, {key});
    group->entries.push_back({buff.Value(1), duration, buff.IntValue(2), buff.abnormalID});

    for (auto& each : groups)
        Choose(each.entries);
    SumUp();
}

void DamageReductions::Choose(std::vector<Entry>& entries)
{
    for (auto& entry : entries)
    {
        auto isRival = [&](Entry const& other) { return other.groupId == entry.groupId && other.abnormalId != entry.abnormalId; };
        if (std::ranges::none_of(entries, isRival))
            entry.isValid = true;
        for (auto& rival : entries)
            if (isRival(rival) && rival.Strength() < entry.Strength())
            {
                rival.isValid = false;
                entry.isValid = true;
            }
    }
}

void DamageReductions::SumUp()
{
    for (auto& group : groups)
    {
        float less = 0, more = 0;
        for (auto const& entry : group.entries)
            if (entry.isValid)
                (entry.value > 0 ? less : more) += entry.value;
        group.sum = less + more;
    }
}

template <class Change>
void DamageReductions::ChangeFirst(int abnormalId, Change change)
{
    for (auto& group : groups)
        if (auto entry = std::ranges::find(group.entries, abnormalId, &Entry::abnormalId); entry != group.entries.end())
            change(entry->value);
    SumUp();
}

void DamageReductions::AddStack(BuffParam const& buff)
{
    ChangeFirst(buff.abnormalID, [&](float& value) { value += buff.Value(1); });
}

void DamageReductions::Multiply(BuffParam const& buff)
{
    ChangeFirst(buff.abnormalID, [&](float& value) { value *= buff.nationalityBuff; });
}

void DamageReductions::Finish(int abnormalId)
{
    for (auto& group : groups)
        for (auto& entry : group.entries)
            if (entry.abnormalId == abnormalId)
                hasFinished = entry.isFinish = true;
}

void DamageReductions::Update()
{
    if (!std::exchange(hasFinished, false))
        return;
    for (auto& group : groups)
    {
        std::erase_if(group.entries, &Entry::isFinish);
        Choose(group.entries);
    }
    SumUp();
}

float DamageReductions::Value(Key const& key) const
{
    auto group = std::ranges::find(groups, key, &Group::key);
    return group == groups.end() ? 0 : group->sum;
}

}
