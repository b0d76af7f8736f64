// What random properties are called and how they are sorted. List filters keep a player's choice by the positions here.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct RandomPropertyDescriptionRecord
{
    int id = 0;
    std::string name;
    std::string description;
    std::string movie;  ///< "CPSKILL000" and "moviepath" mean none, too
    std::string iconName;

    FIELDS(RandomPropertyDescriptionRecord, id, name, description, movie, iconName)
};

class RandomPropertyDescriptionMaster : public Table<RandomPropertyDescriptionMaster, int, RandomPropertyDescriptionRecord>
{
public:
    static constexpr std::string_view FileName = "RandomPropertyDescriptionData";

    /// 0 describes an empty slot: "なし".
    static Record const* GetById(int id);
};

/// A group of kinds.
struct RandomPropertyFilterRecord
{
    int id = 0;
    std::string name;
    std::string iconName;
    int kind = 0;

    FIELDS(RandomPropertyFilterRecord, id, name, iconName, kind)
};

class RandomPropertyFilterMaster : public Table<RandomPropertyFilterMaster, int, RandomPropertyFilterRecord>
{
public:
    static constexpr std::string_view FileName = "RandomPropertyFilterData";

    /// 0 names no group, whatever the table has.
    static Record const* GetById(int id) { return id == 0 ? nullptr : GetRecord(id); }

    /// The position of a group in the table, or -1.
    static int FindMajorIndex(int majorKindId);
};

/// The id is the `parameterId` of the random properties of this kind.
struct RandomPropertykindRecord
{
    int id = 0;
    std::string name;
    std::string iconName;
    int kind = 0;  ///< its group, a row of RandomPropertyFilterMaster

    FIELDS(RandomPropertykindRecord, id, name, iconName, kind)
};

class RandomPropertykindMaster : public Table<RandomPropertykindMaster, int, RandomPropertykindRecord>
{
public:
    static constexpr std::string_view FileName = "RandomPropertykindData";

    /// 0 names no kind, whatever the table has.
    static Record const* GetById(int id) { return id == 0 ? nullptr : GetRecord(id); }

    /// The position of a kind within its group, or -1.
    static int FindMinorIndex(int majorKindId, int minorKindId);
};

/// One entry of the encyclopedia: the random properties of one parameter and classification.
struct RandomPropertyDictRecord
{
    int ParameterId = 0;
    int ClassificationValue = 0;  ///< which value of a property tells its classification, 1 to 5; else none does
    int Classification = 0;
    std::string ParameterName;
    int DisplayOrderId = 0;
    std::string DescriptionTemplate;  ///< with "<min値>" and "<max値>"

    FIELDS(RandomPropertyDictRecord, ParameterId, ClassificationValue, Classification, ParameterName, DisplayOrderId,
           DescriptionTemplate)
};

class RandomPropertyDictMaster : public Table<RandomPropertyDictMaster, std::pair<int, int>, RandomPropertyDictRecord>
{
public:
    static constexpr std::string_view FileName = "RandomPropertyDictData";

    static Key KeyOf(Record const& record) { return {record.ParameterId, record.Classification}; }
};

}
