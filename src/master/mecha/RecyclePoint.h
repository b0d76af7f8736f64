// What recycling yields.
#pragma once

#include "master/Enums.h"
#include "master/Table.h"

namespace ziz {

ENUM(RecycleKind, None = 0, Weapon = 1, ZurFragment = 2, Zur = 3, PilotFragment = 5, VuverorKey = 50)

}

namespace ziz::Master {

struct RecyclePointRecord
{
    int id = 0;
    RecycleKind kind{};
    Rarity rarity{};
    int condition = 0;  ///< a weapon's level, a ZUR's stage, the generation of a fragment's ZUR; else 1
    int point = 0;  ///< of the item that a ZUR is taken apart into, its number

    FIELDS(RecyclePointRecord, id, kind, rarity, condition, point)
};

class RecyclePointMaster : public Table<RecyclePointMaster, int, RecyclePointRecord>
{
public:
    static constexpr std::string_view FileName = "RecyclePointData";

    /// Null if it yields nothing.
    static Record const* GetRecyclePoint(RecycleKind kind, Rarity rarity, int condition)
    {
        return First([&](Record const& row) { return row.kind == kind && row.rarity == rarity && row.condition == condition; });
    }
};

}
