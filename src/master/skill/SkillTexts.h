// Names, descriptions and costs of skills. Pilot, ZUR and passive skills have tables of their own with the same rows.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct SkillNameRecord
{
    int id = 0;
    std::string name;

    FIELDS(SkillNameRecord, id, name)
};

/// What a skill does at one rank and level. "{A}" to "{E}" stand for its parameters.
struct SkillDescriptionRecord
{
    int id = 0;
    int descriptionId = 0;
    int rank = 0;
    int level = 0;
    std::string description;
    std::string simpleDescription;
    std::string moivie;

    FIELDS(SkillDescriptionRecord, id, descriptionId, rank, level, description, simpleDescription, moivie)
};

/// What it costs to raise a skill from `skillLevel` to the next.
struct SkillStrengthenRecord
{
    int id = 0;
    int strengthenId = 0;
    int skillLevel = 0;
    int money = 0;
    int itemId_1 = 0, itemAmount_1 = 0;
    int itemId_2 = 0, itemAmount_2 = 0;
    int itemId_3 = 0, itemAmount_3 = 0;
    int itemId_4 = 0, itemAmount_4 = 0;

    FIELDS(SkillStrengthenRecord, id, strengthenId, skillLevel, money, itemId_1, itemAmount_1, itemId_2, itemAmount_2,
           itemId_3, itemAmount_3, itemId_4, itemAmount_4)
};

template <class Derived>
class SkillNameTable : public Table<Derived, int, SkillNameRecord>
{
public:
    static SkillNameRecord const* GetByName(std::string_view name) { return SkillNameTable::First(&SkillNameRecord::name, name); }
};

template <class Derived>
class SkillDescriptionTable : public Table<Derived, int, SkillDescriptionRecord>
{
public:
    using Record = SkillDescriptionRecord;
    using Rows = std::vector<Record const*>;

    /// The rows of the group by rank; those of group 1 if it has none.
    static Rows GetByDescriptionId(int descriptionId)
    {
        auto rows = SkillDescriptionTable::Where(&Record::descriptionId, descriptionId);
        if (rows.empty())
            rows = SkillDescriptionTable::Where(&Record::descriptionId, 1);
        std::ranges::stable_sort(rows, {}, &Record::rank);
        return rows;
    }

    static Record const* GetByDescriptionId(int descriptionId, int rank, int level)
    {
        for (auto const* row : SkillDescriptionTable::Where(&Record::descriptionId, descriptionId))
            if (row->rank == rank && row->level == level)
                return row;
        return nullptr;
    }
};

template <class Derived>
class SkillStrengthenTable : public Table<Derived, int, SkillStrengthenRecord>
{
public:
    using Record = SkillStrengthenRecord;
    using Rows = std::vector<Record const*>;

    static Rows GetByStrengthenId(int strengthenId)
    {
        auto rows = SkillStrengthenTable::Where(&Record::strengthenId, strengthenId);
        std::ranges::stable_sort(rows, {}, &Record::skillLevel);
        return rows;
    }

    static Record const* GetByLevel(int strengthenId, int skillLevel)
    {
        for (auto const* row : SkillStrengthenTable::Where(&Record::strengthenId, strengthenId))
            if (row->skillLevel == skillLevel)
                return row;
        return nullptr;
    }
};

}
