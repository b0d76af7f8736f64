// Errands on which the player's pilots are away for a while. Records are up to date when an operation returns.
#pragma once

#include "api/ExpeditionRecords.h"
#include "api/RecordsApi.h"

namespace ziz {

class ExpeditionApi : public virtual RecordsApi
{
public:
    /// Four of the player's pilots.
    Task<Result> ExpeditionEntry(int expeditionId, std::vector<int64_t> userCharacterIds);
    Task<Result> ExpeditionEntries(std::vector<ExpeditionEntryReq> expeditions);
    Task<Result> ExpeditionCancel(int64_t userExpeditionId);
    Task<Reply<EXPEDITION_FINISH_RES>> ExpeditionFinish(int64_t userExpeditionId);
    /// Fatal if none is back; then nothing is sent.
    Task<Reply<EXPEDITION_FINISHALL_RES>> ExpeditionFinishAll();
};

}
