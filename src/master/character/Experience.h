// Levels by experience, of pilots and of the player. The rows of a curve stand in the order of their levels.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct CharacterExpRecord
{
    int id = 0;
    int expId = 0;  ///< the curve
    int level = 0;
    int exp = 0;  ///< from this level to the next
    int totalExp = 0;  ///< at which this level begins

    FIELDS(CharacterExpRecord, id, expId, level, exp, totalExp)
};

class CharacterExpMaster : public Table<CharacterExpMaster, int, CharacterExpRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterExpTable";

    static auto GetExpTable(int expId) { return Group(&Record::expId, expId); }

    /// Curve 1 stands in for one without rows. Null if it has none either.
    static Record const* GetLevelData(int expId, int exp);

    /// The last row for any level beyond it; null for a level that the curve lacks.
    static Record const* GetLevelDataByLevel(int expId, int level);
};

struct PlayerExpRecord
{
    int id = 0;
    int level = 0;
    int exp = 0;
    int totalExp = 0;
    int staminaMax = 0;
    int moneyCollectMax = 0;

    FIELDS(PlayerExpRecord, id, level, exp, totalExp, staminaMax, moneyCollectMax)
};

class PlayerExpMaster : public Table<PlayerExpMaster, int, PlayerExpRecord>
{
public:
    static constexpr std::string_view FileName = "PlayerExpTable";

    static Record const* GetLevel(int level) { return First(&Record::level, level); }

    /// Null for an empty table.
    static Record const* GetLevelData(int exp);
};

}
