#include "rules/SkillSpeeds.h"

#include "rules/Numbers.h"

namespace ziz::Battle {

namespace {

AbnormalParam const* Find(SkillSpeeds::States states, int id)
{
    auto found = std::ranges::find_if(states, [&](auto const& state) { return state->abnormalID == id; });
    return found == states.end() ? nullptr : found->get();
}

}

void SkillSpeeds::Add(BuffParam const& buff, States states)
{
    auto const* state = Find(states, buff.abnormalID);
    Entry added{buff.id, buff.abnormalID, state ? state->duration : buff.duration, buff.Value(1), buff.IntValue(2),
                {buff.Value(3), buff.Value(4), buff.Value(5)}, buff.nationalityBuff};

    for (auto& entry : entries)
    {
        if (entry.group != added.group || !std::ranges::equal(entry.params, added.params, IsSame))
            continue;
        if (added.Strength() < entry.Strength())
            added.isValid = false;
        else if (added.isValid)
            entry.isValid = false;
    }
    entries.push_back(added);
    Collect(states);
}

void SkillSpeeds::Remove(BuffParam const& buff, States states)
{
    auto removed = std::ranges::find_if(entries, [&](Entry const& entry) { return entry.id == buff.id && entry.abnormalId == buff.abnormalID; });
    if (removed != entries.end())
        entries.erase(removed);

    Entry* best = nullptr;
    for (auto& entry : entries)
        if (entry.group == buff.IntValue(2) && ToInt(entry.params[0]) == buff.IntValue(3))
            if (!best || entry.duration * entry.value > best->duration * best->value)
                best = &entry;
    if (best)
        best->isValid = true;
    Collect(states);
}

void SkillSpeeds::Collect(States states)
{
    speeds = {};
    for (auto const& entry : entries)
    {
        auto const* state = Find(states, entry.abnormalId);
        auto const type = size_t(ToInt(entry.params[0]) - 1);
        if (entry.isValid && state && type < speeds.size())
            speeds[type] += entry.value * float(state->curStacks) * state->buff->nationalityBuff;
    }
}

}
