// What operations about expeditions send and receive. The names are those of the protocol.
#pragma once

#include "api/ChangedRecords.h"

namespace ziz {

/// The pilots are records of the player's.
struct ExpeditionEntryReq
{
    int expeditionId = 0;
    int64_t characterId1 = 0, characterId2 = 0, characterId3 = 0, characterId4 = 0;
    FIELDS(ExpeditionEntryReq, expeditionId, characterId1, characterId2, characterId3, characterId4)
};

struct EXPEDITION_ENTRY_REQ
{
    std::vector<ExpeditionEntryReq> organize;
    FIELDS(EXPEDITION_ENTRY_REQ, organize)
};

/// Those that have changed.
struct EXPEDITION_ENTRY_RES : ChangedRecords
{
    Records<UserExpedition> expeditions;
    FIELDS_AFTER(ChangedRecords, EXPEDITION_ENTRY_RES, expeditions)
};

/// Names the player's record, not the master row.
struct EXPEDITION_CANCEL_REQ
{
    int64_t expeditionId = 0;
    FIELDS(EXPEDITION_CANCEL_REQ, expeditionId)
};

using EXPEDITION_FINISH_REQ = EXPEDITION_CANCEL_REQ;

struct ExpeditionResultCharacter
{
    int64_t userCharacterId = 0;
    int beforeExp = 0, afterExp = 0;
    FIELDS(ExpeditionResultCharacter, userCharacterId, beforeExp, afterExp)
};

struct ExpeditionResult
{
    int expeditionId = 0;
    int rewardExp = 0;
    std::vector<Goods> rewards;
    std::vector<ExpeditionResultCharacter> characters;
    FIELDS(ExpeditionResult, expeditionId, rewardExp, rewards, characters)
};

struct EXPEDITION_FINISH_RES : EXPEDITION_ENTRY_RES
{
    ExpeditionResult result;
    FIELDS_AFTER(EXPEDITION_ENTRY_RES, EXPEDITION_FINISH_RES, result)
};

struct EXPEDITION_FINISHALL_RES : EXPEDITION_ENTRY_RES
{
    std::vector<ExpeditionResult> results;
    FIELDS_AFTER(EXPEDITION_ENTRY_RES, EXPEDITION_FINISHALL_RES, results)
};

}
