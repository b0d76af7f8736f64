// What a sortie costs and how stamina is restored.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

/// The id is a pilot's rarity.
struct CharacterStaminaRecord
{
    int id = 0;
    int stamina = 0;

    FIELDS(CharacterStaminaRecord, id, stamina)
};

class CharacterStaminaMaster : public Table<CharacterStaminaMaster, int, CharacterStaminaRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterStaminaData";
};

/// What one unit of paid currency restores. The first row is for the first unit that was ever spent so, the last for all after it.
struct StaminaChargeRateRecord
{
    int id = 0;
    int chargeRate = 0;

    FIELDS(StaminaChargeRateRecord, id, chargeRate)
};

class StaminaChargeRateMaster : public Table<StaminaChargeRateMaster, int, StaminaChargeRateRecord>
{
public:
    static constexpr std::string_view FileName = "StaminaChargeRateData";

    /// Counts units from 1. Throws below that and for an empty table.
    static int GetRate(int number);
};

/// What a friend's unit costs, by how often friends' units were used. The rows stand by rising `usesNumber`.
struct StaminaConsumptionRateRecord
{
    int id = 0;
    int usesNumber = 0;
    float consumptionRate = 0;

    FIELDS(StaminaConsumptionRateRecord, id, usesNumber, consumptionRate)
};

class StaminaConsumptionRateMaster : public Table<StaminaConsumptionRateMaster, int, StaminaConsumptionRateRecord>
{
public:
    static constexpr std::string_view FileName = "StaminaConsumptionRateData";

    /// 1 below the first row.
    static float GetRate(int number);
};

}
