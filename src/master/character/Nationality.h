// The nationalities of pilots, ZURs and weapons. List filters keep a player's choice by the position of a row in its table.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct NationalityRecord
{
    int id = 0;
    std::string name;
    int continent = 0;

    FIELDS(NationalityRecord, id, name, continent)
};

class NationalityMaster : public Table<NationalityMaster, int, NationalityRecord>
{
public:
    static constexpr std::string_view FileName = "NationalityData";

    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

struct SevenContinentRecord
{
    int id = 0;
    std::string name;

    FIELDS(SevenContinentRecord, id, name)
};

class SevenContinentMaster : public Table<SevenContinentMaster, int, SevenContinentRecord>
{
public:
    static constexpr std::string_view FileName = "SevenContinentData";

    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

/// What a row knows that has up to four nationalities. The first always counts, the others unless they are 0.
struct Nationalities
{
    int nationality1 = 0, nationality2 = 0, nationality3 = 0, nationality4 = 0;

    std::vector<int> nationalities() const;

    /// Without those that the table lacks.
    NationalityMaster::Rows nationalityInfos() const;
    std::vector<int> continents() const;

    /// 0 is contained where a place is empty.
    bool containNationality(int nationality) const;
    bool containSevenContinents(int continent) const;
};

}
