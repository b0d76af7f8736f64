#include "api/LinkApi.h"

#include "api/ProtocolRecords.h"
#include "framework/device/NativePlugin.h"
#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace ziz {

namespace {

std::string PathOf(SnsKind service, std::string_view operation)
{
    static constexpr std::string_view names[] = {"apple", "google", "twitter"};
    return fmt::format("{}/{}", names[int(service)], operation);
}

/// Says what a refusal means here.
Result Translate(Result result)
{
    if (result.code != ResultCode::Fatal || !result.response)
        return result;
    if (result.response->code == "E4000004")
        result.code = ResultCode::SnsAlreadylinked;
    else if (result.response->code == "E4000005")
        result.code = ResultCode::AccountLocked;
    return result;
}

}

Task<Reply<SNS_LINK_RES>> LinkApi::SnsLink(SnsKind service)
{
    return Post<SNS_LINK_RES>(PathOf(service, "link"), TakesRefusals);
}

Task<Reply<SNS_LINK_RES>> LinkApi::SnsAuth(SnsKind service)
{
    return Post<SNS_LINK_RES>(PathOf(service, "auth"), NoSession | TakesRefusals);
}

Task<Result> LinkApi::SnsLinkBack(SnsKind service, SNS_SIGN_IN signedIn) { return Complete("linkBack", service, std::move(signedIn)); }
Task<Result> LinkApi::SnsAuthBack(SnsKind service, SNS_SIGN_IN signedIn) { return Complete("authBack", service, std::move(signedIn)); }

Task<Result> LinkApi::SnsTransferWithLink(SnsKind service, SNS_SIGN_IN signedIn)
{
    auto linked = co_await SnsLinkBack(service, signedIn);
    if (linked.code == ResultCode::SnsAlreadylinked)
        linked = co_await SnsTransfer(service, signedIn, IsGuest());
    co_return linked;
}

Task<Result> LinkApi::Complete(std::string_view operation, SnsKind service, SNS_SIGN_IN signedIn)
{
    auto reply = co_await Send<ChangedRecords>(PathOf(service, operation), signedIn, BringsChanges | TakesRefusals);
    if (!reply)
        co_return Translate(reply.result);
    auto const& status = *UserData::Instance()->userStatus;
    bool const linked[] = {status.linkedApple, status.linkedGoogle, status.linkedTwitter};
    SetLinked(service, linked[int(service)]);
    co_return linked[int(service)] ? reply.result : Result::Refused(ResultCode::Fatal, "the server has linked nothing");
}

Task<Result> LinkApi::SnsUnlink(SnsKind service)
{
    auto reply = co_await Send<ChangedRecords>(PathOf(service, "unlink"), NO_CONTENT(), BringsChanges);
    if (reply)
        SetLinked(service, false);
    co_return reply.result;
}

void LinkApi::SetLinked(SnsKind service, bool isLinked)
{
    bool* const flags[] = {&account.isLinkedApple, &account.isLinkedGoogle, &account.isLinkedTwitter};
    *flags[int(service)] = isLinked;
}

Task<Result> LinkApi::SnsTransferPreview(SnsKind service, SNS_SIGN_IN signedIn)
{
    auto reply = co_await Post<SNS_TRANSFER_PREVIEW_RES>(PathOf(service, "transfer/preview"), signedIn, NoSession | TakesRefusals);
    if (reply)
        account.transferred = reply->transferPlayerInfo;
    else if (service == SnsKind::Apple && reply.result.response && reply.result.response->code == "E4000001")
        reply.result.code = ResultCode::TakeoverCodeError;
    co_return Translate(reply.result);
}

Task<Result> LinkApi::SnsTransfer(SnsKind service, SNS_SIGN_IN signedIn, bool keepsFormer)
{
    LoadAuthInfo();
    SNS_TRANSFER_REQ request{std::move(signedIn)};
    request.uiid = NativePlugin::GetUniqueID();
    if (service == SnsKind::Twitter)
    {
        request.uiid = accountUuid;
        request.password = ToHex(RandomBytes(16));
    }
    auto reply = co_await Post<SNS_TRANSFER_RES>(PathOf(service, "transfer"), request, NoSession | TakesRefusals);
    if (!reply)
        co_return Translate(reply.result);
    auto const entered = reply->isTransferred ? LoginAsTakenOver(*reply.content, keepsFormer) : UserLogin(false);
    auto const login = co_await entered;
    if (login)
        SetLinked(service, true);
    co_return login;
}

}
