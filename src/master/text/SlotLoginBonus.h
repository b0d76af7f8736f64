// The login bonus that a slot machine draws.
#pragma once

#include "master/Enums.h"
#include "master/Period.h"
#include "master/Table.h"

namespace ziz::Master {

struct SlotLoginBonusRecord : Period
{
    int id = 0;
    std::string slotTitle;
    int slotNo = 0;
    ItemContainerType jackpotObjectType{};
    int jackpotObjectId = 0;
    int jackpotObjectValue = 0;
    int jackpotResultId = 0;  ///< the outcome that is the jackpot
    std::string background;
    int characterId = 0;
    glm::vec3 characterPosition{};
    float characterScale = 0;
    std::string entryMessage;  ///< keys of texts
    int entryVoice = 0;
    std::string jackpotMessage;
    int jackpotVoice = 0;

    FIELDS(SlotLoginBonusRecord, id, slotTitle, slotNo, jackpotObjectType, jackpotObjectId, jackpotObjectValue,
           jackpotResultId, background, characterId, characterPosition, characterScale, entryMessage, entryVoice,
           jackpotMessage, jackpotVoice, startDate, endDate)
};

class SlotLoginBonusMaster : public Table<SlotLoginBonusMaster, int, SlotLoginBonusRecord>
{
public:
    static constexpr std::string_view FileName = "SlotLoginBonusData";
};

/// An outcome: the symbols of the three reels.
struct SlotLoginBonusResultRecord
{
    int id = 0;
    int slotNo = 0;
    int slotReelId1 = 0, slotReelId2 = 0, slotReelId3 = 0;
    int weight = 0;  ///< in the server's draw

    FIELDS(SlotLoginBonusResultRecord, id, slotNo, slotReelId1, slotReelId2, slotReelId3, weight)
};

class SlotLoginBonusResultMaster : public Table<SlotLoginBonusResultMaster, int, SlotLoginBonusResultRecord>
{
public:
    static constexpr std::string_view FileName = "SlotLoginBonusResultData";

    static Rows GetBySlotNo(int slotNo) { return Where(&Record::slotNo, slotNo); }
};

/// A symbol, and the reward for a stop on it.
struct SlotReelRecord
{
    int id = 0;
    std::string filePath;
    ItemContainerType objectType{};
    int objectId = 0;
    int objectValue = 0;

    FIELDS(SlotReelRecord, id, filePath, objectType, objectId, objectValue)
};

class SlotReelMaster : public Table<SlotReelMaster, int, SlotReelRecord>
{
public:
    static constexpr std::string_view FileName = "SlotReelData";
};

}
