// How the player is told that a request failed, and what he wants then.
#pragma once

#include "api/Result.h"
#include "platform/Task.h"

namespace ziz {

class ApiWindows
{
public:
    virtual ~ApiWindows() = default;

    /// True to try again. Otherwise the player is on his way to another screen.
    virtual Task<bool> AskReconnect() = 0;
    virtual Task<> ShowErrorCode(std::string shownCode) = 0;
    virtual Task<> ShowMaintenance(std::string message) = 0;
    /// False if the reply tells of new master data or assets: then the player hears of it and goes to the title.
    virtual bool CheckContentsUpdate(CommonResponse const& response) = 0;
};

}
