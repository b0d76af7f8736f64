// What the tables of pilot, ZUR and passive skills have in common: one row for each rank and level of a skill.
#pragma once

#include "master/skill/BaseSkill.h"
#include "master/skill/SkillKind.h"
#include "master/skill/SkillTexts.h"

namespace ziz::Master {

/// What a skill row knows from the tables beside its own.
template <class Row, class Names, class Descriptions, class Costs>
struct SkillRow
{
    std::string const& Name() const { return OrDefault(Names::GetById(Self().nameId)).name; }

    /// Null if there is no text for this rank and level.
    SkillDescriptionRecord const* Description() const { return GetDescription(Self().rank, Self().level); }
    SkillDescriptionRecord const* GetDescription(int stage, int level) const
    {
        return Descriptions::GetByDescriptionId(Self().descriptionId, stage, level);
    }

    /// The texts of all ranks and levels, the lowest rank first.
    std::vector<SkillDescriptionRecord const*> Texts() const { return Descriptions::GetByDescriptionId(Self().descriptionId); }

    SkillMinorKindRecord const& MinorKind() const { return OrDefault(SkillMinorKindMaster::GetById(Self().minorKindId)); }
    SkillMajorKindRecord const& MajorKind() const { return OrDefault(SkillMajorKindMaster::GetById(MinorKind().majorKindId)); }

    /// The cost of every level, lowest first.
    std::vector<SkillStrengthenRecord const*> StrengthenTable() const { return Costs::GetByStrengthenId(Self().strengthenId); }

    /// Null if the skill can't be raised from this level.
    SkillStrengthenRecord const* GetStrengthen(int skillLevel) const
    {
        return Costs::GetByLevel(Self().strengthenId, skillLevel);
    }

private:
    Row const& Self() const { return static_cast<Row const&>(*this); }
};

template <class Derived, class Row>
class SkillTable : public Table<Derived, int, Row>
{
public:
    /// Level 0 is taken as 1.
    static Row const* GetBySkillId(int skillId, int rank, int level)
    {
        for (auto const* row : SkillTable::Where(&Row::skillId, skillId))
            if (row->rank == rank && row->level == std::max(level, 1))
                return row;
        return nullptr;
    }

    /// 0 if there is no such skill.
    static int GetSkillRankMax(int skillId)
    {
        int highest = 0;
        for (auto const* row : SkillTable::Where(&Row::skillId, skillId))
            highest = std::max(highest, row->rank);
        return highest;
    }
};

}
