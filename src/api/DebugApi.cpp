#include "api/DebugApi.h"

#include "api/ChangedRecords.h"

namespace ziz {

Task<Result> DebugApi::DebugSetup(DEBUG_SETUP_REQ request)
{
    auto reply = co_await Send<ChangedRecords>("debug/setup", std::move(request), BringsChanges);
    co_return reply.result;
}

Task<Result> DebugApi::DebugMailSend(DEBUG_MAIL_SEND_REQ request)
{
    auto reply = co_await Send<ChangedRecords>("debug/mail/send", std::move(request), BringsChanges);
    co_return reply.result;
}

}
