// What developers fill an account with. Only game servers that are started for trying things out answer.
#pragma once

#include "api/DebugRecords.h"
#include "api/UnitApi.h"

namespace ziz {

class DebugApi : public virtual UnitApi
{
public:
    Task<Result> DebugSetup(DEBUG_SETUP_REQ request);
    /// Puts everything into the present box.
    Task<Result> DebugMailSend(DEBUG_MAIL_SEND_REQ request);

    /// A new player's first squad, led by either pilot.
    Task<Reply<APP_SETUP_RES>> DebugServerSetup();
    /// A machine that hardly falls, with its weapon, and one of two pilots at the head of the first squad.
    Task<Result> DebugServerSetup2(int pattern);
};

}
