// The random properties of ZURs and weapons, and the tables from which they are drawn.
#pragma once

#include "master/mecha/RandomPropertyKind.h"

namespace ziz::Master {

struct RandomPropertyRecord
{
    int id = 0;
    int descriptionId = 0;
    bool award = false;  ///< shown with a crown
    float damageBuf = 0;
    int parameterId = 0;  ///< what the property changes, and its kind
    float value1 = 0, value2 = 0, value3 = 0, value4 = 0, value5 = 0;

    float value() const { return value1; }
    int randomPropertyKindId() const { return parameterId; }
    std::string const& name() const { return Kind().name; }
    std::string const& kindName() const { return Kind().name; }
    int filterKindId() const { return Kind().kind; }

    FIELDS(RandomPropertyRecord, id, descriptionId, award, damageBuf, parameterId, value1, value2, value3, value4, value5)

private:
    RandomPropertykindRecord const& Kind() const { return OrDefault(RandomPropertykindMaster::GetById(parameterId)); }
};

class RandomPropertyMaster : public Table<RandomPropertyMaster, int, RandomPropertyRecord>
{
public:
    static constexpr std::string_view FileName = "RandomPropertyData";

    /// Never null: one without any effect stands in for 0 and for one that isn't there.
    static Record const* GetById(int id) { return &OrDefault(id == 0 ? nullptr : GetRecord(id)); }
};

/// One property that a table offers.
struct RandomPropertyTableRecord
{
    int id = 0;
    int randomPropertyTableId = 0;
    int propertyId = 0;
    int weight = 0;

    RandomPropertyRecord const& ranomProperty() const { return *RandomPropertyMaster::GetById(propertyId); }

    FIELDS(RandomPropertyTableRecord, id, randomPropertyTableId, propertyId, weight)
};

template <class Derived>
class RandomPropertyTable : public Table<Derived, int, RandomPropertyTableRecord>
{
public:
    /// One that weighs 1 stands in for 0.
    static RandomPropertyTableRecord const* GetById(int id)
    {
        static RandomPropertyTableRecord const fresh{.weight = 1};
        return id == 0 ? &fresh : RandomPropertyTable::GetRecord(id);
    }

    /// None for 0, whatever the table has.
    static typename RandomPropertyTable::Rows GetByTableId(int randomPropertyTableId)
    {
        if (randomPropertyTableId == 0)
            return {};
        return RandomPropertyTable::Where(&RandomPropertyTableRecord::randomPropertyTableId, randomPropertyTableId);
    }
};

class ZurRandomPropertyMaster : public RandomPropertyTable<ZurRandomPropertyMaster>
{
public:
    static constexpr std::string_view FileName = "ZurRandomPropertyTable";
};

class WeaponRandomPropertyMaster : public RandomPropertyTable<WeaponRandomPropertyMaster>
{
public:
    static constexpr std::string_view FileName = "WeaponRandomPropertyTable";
};

}
