// What it costs to raise a pilot's limit-break stage.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct ItemRecord;

struct CharacterExceedLimitMaterialRecord
{
    int id = 0;
    int exceedLimitId = 0;
    int stage = 0;  ///< the stage that is reached
    int money = 0;
    int itemId = 0;
    int itemAmount = 0;
    int itemId2 = 0;  ///< 0: no second item
    int itemAmount2 = 0;

    /// The first one. Null if there is none.
    ItemRecord const* Item() const;

    FIELDS(CharacterExceedLimitMaterialRecord, id, exceedLimitId, stage, money, itemId, itemAmount, itemId2, itemAmount2)
};

class CharacterExceedLimitMaterialMaster
    : public Table<CharacterExceedLimitMaterialMaster, int, CharacterExceedLimitMaterialRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterExceedLimitMaterialData";

    static Rows GetByExceedLimitId(int exceedLimitId) { return Where(&Record::exceedLimitId, exceedLimitId); }

    /// Null for a stage other than 2 to 5, whatever the table has.
    static Record const* GetExceedLimit(int exceedLimitId, int stage);
};

/// One stage of a limit-break table.
struct CharacterExceedLimitRecord
{
    int id = 0;
    int exceedLimitId = 0;
    int stage = 0;
    std::string topic;
    std::string movie;
    std::string message;
    int fight = 0;
    int shoot = 0;
    int hit = 0;
    int avoid = 0;
    int hp = 0;
    int levelMax = 0;
    bool passiveSkill = false;
    int characterSkillId = 0;
    int passiveSkillId = 0;
    int exPassiveSkillId = 0;

    FIELDS(CharacterExceedLimitRecord, id, exceedLimitId, stage, topic, movie, message, fight, shoot, hit, avoid, hp,
           levelMax, passiveSkill, characterSkillId, passiveSkillId, exPassiveSkillId)
};

/// The game's server doesn't deliver it yet.
class CharacterExceedLimitMaster : public Table<CharacterExceedLimitMaster, int, CharacterExceedLimitRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterExceedLimitData";
};

/// A skill that a nationality keeps.
struct CharacterRetainSkillRecord
{
    int id = 0;
    int nationality = 0;
    std::string name;
    float fight = 0;
    float shoot = 0;
    float hit = 0;
    float avoid = 0;
    float hp = 0;
    int conditionId = 0;
    int conditionParam = 0;
    std::string conditionText;

    /// How a new row begins.
    static CharacterRetainSkillRecord New() { return {.name = "0", .conditionText = "0"}; }

    FIELDS(CharacterRetainSkillRecord, id, nationality, name, fight, shoot, hit, avoid, hp, conditionId, conditionParam,
           conditionText)
};

/// Nor does it deliver this one.
class CharacterRetainSkillMaster : public Table<CharacterRetainSkillMaster, int, CharacterRetainSkillRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterRetainSkillData";
};

}
