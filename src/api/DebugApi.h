// What developers fill an account with. Only game servers that are started for trying things out answer.
#pragma once

#include "api/DebugRecords.h"
#include "api/RecordsApi.h"

namespace ziz {

class DebugApi : public virtual RecordsApi
{
public:
    Task<Result> DebugSetup(DEBUG_SETUP_REQ request);
    /// Puts everything into the present box.
    Task<Result> DebugMailSend(DEBUG_MAIL_SEND_REQ request);
};

}
