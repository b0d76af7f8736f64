// What the player sees when a request to the game server fails.
#pragma once

#include "api/ApiWindows.h"
#include "api/Result.h"

namespace ziz {

class ApiDialogs : public ApiWindows
{
public:
    Task<bool> AskReconnect() override;
    Task<> ShowErrorCode(std::string shownCode) override;
    Task<> ShowMaintenance(std::string message) override;
    bool CheckContentsUpdate(CommonResponse const& response) override;

private:
    /// Requests that fail together ask and tell once.
    Task<bool> reconnect;
    Task<> restart;
};

}
