#include "api/ExpeditionApi.h"

#include "data/quest/ExpeditionData.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

Task<Result> ExpeditionApi::ExpeditionEntry(int expeditionId, std::vector<int64_t> pilots)
{
    pilots.resize(4);
    return ExpeditionEntries({{expeditionId, pilots[0], pilots[1], pilots[2], pilots[3]}});
}

Task<Result> ExpeditionApi::ExpeditionEntries(std::vector<ExpeditionEntryReq> expeditions)
{
    EXPEDITION_ENTRY_REQ request{std::move(expeditions)};
    auto reply = co_await Send<EXPEDITION_ENTRY_RES>("expedition/entry", std::move(request), BringsChanges);
    co_return reply.result;
}

Task<Result> ExpeditionApi::ExpeditionCancel(int64_t userExpeditionId)
{
    EXPEDITION_CANCEL_REQ request{userExpeditionId};
    auto reply = co_await Send<EXPEDITION_ENTRY_RES>("expedition/cancel", request, BringsChanges);
    co_return reply.result;
}

Task<Reply<EXPEDITION_FINISH_RES>> ExpeditionApi::ExpeditionFinish(int64_t userExpeditionId)
{
    return Send<EXPEDITION_FINISH_RES>("expedition/finish", EXPEDITION_FINISH_REQ{userExpeditionId}, BringsChanges);
}

Task<Reply<EXPEDITION_FINISHALL_RES>> ExpeditionApi::ExpeditionFinishAll()
{
    auto const& expeditions = RuntimeData::Instance()->expeditionData.Expedtions;
    if (std::ranges::none_of(expeditions, [](auto const& expedition) { return expedition->isComplete(); }))
        co_return {Result::Refused(ResultCode::Fatal, "完了している遠征がない"), nullptr};
    co_return co_await Send<EXPEDITION_FINISHALL_RES>("expedition/finishAll", BringsChanges);
}

}
