// What all running buffs of a fighter add up to.
#pragma once

#include "rules/Buff.h"
#include "rules/DamageResult.h"

namespace ziz::Battle {

class BuffSums
{
public:
    BuffSums();

    void Collect(std::span<Buff const> buffs);

    /// The sum of one value of all buffs of a kind. Mostly percent.
    float operator[](SkillParameterKind kind) const { return Sum(kind, 1); }
    float Sum(SkillParameterKind kind, int value) const;

    /// Magazines hold that much more.
    int BulletCount(int weaponKind) const;

    /// Percent of the damage that turns into Burn to Slash.
    std::array<float, 4> attributeChange{};
    /// Percent that the damage of each of them gains.
    std::array<float, 4> attributeChangeBuff{};
    /// The same as `attributeChange`, for each row of the attribute table.
    std::vector<float> allAttributeChange;

private:
    void Add(BuffParam const& buff);
    void AddAttributeChange(BuffParam const& buff);

    static constexpr size_t Kinds = 62;  // one more than the last
    std::array<std::array<float, 5>, Kinds> sums{};
    std::vector<std::pair<int, int>> bulletCounts;
};

}
