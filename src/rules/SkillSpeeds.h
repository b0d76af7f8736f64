// How much faster skills get ready. Of several buffs in one group, only the strongest works.
#pragma once

#include "rules/Buff.h"

namespace ziz::Battle {

ENUM(SkillCtType, Character, Zur, ExWeapon)

class SkillSpeeds
{
public:
    using States = std::span<std::shared_ptr<AbnormalParam> const>;

    void Add(BuffParam const& buff, States states);
    void Remove(BuffParam const& buff, States states);
    /// Each works as long as its state lasts, once for each stack.
    void Collect(States states);

    /// A share of the usual speed that comes on top.
    float operator[](SkillCtType type) const { return speeds[size_t(type)] * 0.01f; }

private:
    struct Entry
    {
        int id;
        int abnormalId;
        float duration;
        float value;
        int group;
        std::array<float, 3> params;  ///< the first is the kind of skill, from 1
        float ratio;
        bool isValid = true;

        float Strength() const { return duration * value * ratio; }
    };

    std::vector<Entry> entries;
    std::array<float, 3> speeds{};
};

}
