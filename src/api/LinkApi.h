// The player's account as that of another service: to have it back on another device.
#pragma once

#include "api/AccountApi.h"
#include "api/RecordsApi.h"
#include "api/SignIn.h"

namespace ziz {

class LinkApi : public virtual AccountApi, public virtual RecordsApi
{
public:
    /// SnsAlreadylinked if that account belongs to another player. Cancel if the player gives up at the service.
    Task<Result> LinkAccount(SnsKind service);
    Task<Result> UnlinkAccount(SnsKind service);

    /// Signs in, and tells whose account it is: name and level, for the player to say yes to `TakeoverLinked`.
    Task<Result> PreviewLinked(SnsKind service);
    /// Replaces this device's account by that one.
    Task<Result> TakeoverLinked(SnsKind service);

private:
    Task<Reply<SNS_SIGN_IN>> AskService(SnsKind service, std::string question);
    void SetLinked(SnsKind service, bool isLinked);

    SNS_SIGN_IN previewed;
};

}
