// The strength of pilots by their level.
#pragma once

#include "master/Table.h"

namespace ziz {

/// What a pilot brings into battle.
struct CharacterParameter
{
    int fighting = 0;
    int shooting = 0;
    int hit = 0;
    int avoidance = 0;
    int hp = 0;
    int criticalRatio = 0;
    int criticalDamage = 0;
    int abnormalStastus = 0;
};

}

namespace ziz::Master {

/// A curve on which a pilot's strength grows from level 1 to its highest.
struct CharacterPromotionParamRecord
{
    int id = 0;
    int curve = 0;  ///< 1: straight; 2: with `factor` as the exponent, slow at first; 3: the same, fast at first
    float factor = 0;

    FIELDS(CharacterPromotionParamRecord, id, curve, factor)
};

class CharacterPromotionParamMaster : public Table<CharacterPromotionParamMaster, int, CharacterPromotionParamRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterPromotionParamData";

    /// Row 1 stands in for one that isn't there.
    static Record const* GetById(int id)
    {
        auto const* curve = GetRecord(id);
        return curve ? curve : GetRecord(1);
    }
};

/// The highest values of the radar chart, and the factor of those who grow alike with each level.
struct CharacterSettingRecord
{
    int id = 0;
    int graphFightMax = 0;
    int graphShootMax = 0;
    int graphHitMax = 0;
    int graphAvoidMax = 0;
    int graphHpMax = 0;
    float promoteFactor = 0;

    /// How a new row begins.
    static CharacterSettingRecord New() { return {.promoteFactor = 1}; }

    /// A value of level 1 at another level.
    int Promote(int first, int level) const { return int(std::lrint(first * std::pow(promoteFactor, level - 1))); }

    FIELDS(CharacterSettingRecord, id, graphFightMax, graphShootMax, graphHitMax, graphAvoidMax, graphHpMax, promoteFactor)
};

/// Only the first row counts.
class CharacterSettingMaster : public Table<CharacterSettingMaster, int, CharacterSettingRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterSettings";

    static Record const& Settings() { return OrDefault(GetAllRecords().empty() ? nullptr : GetAllRecords().front()); }
};

}
