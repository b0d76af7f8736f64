// What it costs to raise a ZUR's limit-break stage.
#pragma once

#include "master/item/Item.h"

namespace ziz::Master {

/// The rows of one ZUR's costs stand by rising stage, from 2 on without gaps.
struct ZurExceedLimitMaterialRecord
{
    int id = 0;
    int exceedLimitId = 0;
    int stage = 0;  ///< the stage that is reached
    int money = 0;
    int itemId = 0;
    int itemAmount = 0;

    /// Null if there is no such item.
    ItemRecord const* item() const { return ItemMaster::GetById(itemId); }

    FIELDS(ZurExceedLimitMaterialRecord, id, exceedLimitId, stage, money, itemId, itemAmount)
};

class ZurExceedLimitMaterialMaster : public Table<ZurExceedLimitMaterialMaster, int, ZurExceedLimitMaterialRecord>
{
public:
    static constexpr std::string_view FileName = "ZurExceedLimitMaterialData";

    static Rows GetByExceedLimitId(int exceedLimitId) { return Where(&Record::exceedLimitId, exceedLimitId); }
    static Record const* GetExceedLimit(int exceedLimitId, int stage);
};

struct ZurExceedLimitRecord
{
    int id = 0;
    int exceedLimitId = 0;
    int stage = 0;
    int reload = 0;
    int durable = 0;
    bool passiveSkill2 = false;
    std::string topic;
    std::string movie;
    int zurSkillId = 0, passiveSkillId_1 = 0, passiveSkillId_2 = 0;  ///< in no row

    FIELDS(ZurExceedLimitRecord, id, exceedLimitId, stage, reload, durable, passiveSkill2, topic, movie)
};

/// Loaded but not used: screens show the stages of ZurMaster.
class ZurExceedLimitMaster : public Table<ZurExceedLimitMaster, int, ZurExceedLimitRecord>
{
public:
    static constexpr std::string_view FileName = "ZurExceedLimitData";
};

}
