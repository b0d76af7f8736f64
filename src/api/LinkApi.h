// The player's account as that of another service: to have it back on another device.
// Each step asks the server what to sign in with; then the player does, and the server hears the answer.
#pragma once

#include "api/AccountApi.h"
#include "api/LinkRecords.h"
#include "api/RecordsApi.h"

namespace ziz {

class LinkApi : public virtual AccountApi, public virtual RecordsApi
{
public:
    Task<Reply<SNS_LINK_RES>> SnsLink(SnsKind service);
    /// SnsAlreadylinked if that account belongs to another player.
    Task<Result> SnsLinkBack(SnsKind service, SNS_SIGN_IN signedIn);
    /// Links it, or takes that other player over, who then replaces this device's account. A guest's is put aside.
    Task<Result> SnsTransferWithLink(SnsKind service, SNS_SIGN_IN signedIn);

    Task<Reply<SNS_LINK_RES>> SnsAuth(SnsKind service);
    /// The same as SnsLinkBack for who was asked by SnsAuth.
    Task<Result> SnsAuthBack(SnsKind service, SNS_SIGN_IN signedIn);
    /// Learns whose account it is (`account.transferred`), for the player to say yes to `SnsTransfer`.
    Task<Result> SnsTransferPreview(SnsKind service, SNS_SIGN_IN signedIn);
    /// Replaces this device's account by that one, or only links it if the server takes nobody over.
    Task<Result> SnsTransfer(SnsKind service, SNS_SIGN_IN signedIn, bool keepsFormer = false);

    Task<Result> SnsUnlink(SnsKind service);

private:
    Task<Result> Complete(std::string_view operation, SnsKind service, SNS_SIGN_IN signedIn);
    void SetLinked(SnsKind service, bool isLinked);
};

}
