#include "api/LinkApi.h"

#include "api/ProtocolRecords.h"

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

Task<Reply<SNS_SIGN_IN>> LinkApi::AskService(SnsKind service, std::string question)
{
    auto reply = co_await Post<SNS_LINK_RES>(PathOf(service, question), NoSession);
    if (!reply)
        co_return {reply.result, nullptr};
    auto signedIn = co_await SignIn::Instance().Ask(service, *reply.content);
    if (!signedIn)
        co_return {Result::Refused(ResultCode::Cancel), nullptr};
    co_return {Result(), std::make_shared<SNS_SIGN_IN>(std::move(*signedIn))};
}

Task<Result> LinkApi::LinkAccount(SnsKind service)
{
    auto signedIn = co_await AskService(service, "link");
    if (!signedIn)
        co_return signedIn.result;
    auto reply = co_await Send<ChangedRecords>(PathOf(service, "linkBack"), *signedIn.content, BringsChanges | TakesRefusals);
    if (reply)
        SetLinked(service, true);
    co_return Translate(reply.result);
}

Task<Result> LinkApi::UnlinkAccount(SnsKind service)
{
    auto reply = co_await Send<ChangedRecords>(PathOf(service, "unlink"), BringsChanges);
    if (reply)
        SetLinked(service, false);
    co_return reply.result;
}

void LinkApi::SetLinked(SnsKind service, bool isLinked)
{
    bool* const flags[] = {&account.isLinkedApple, &account.isLinkedGoogle, &account.isLinkedTwitter};
    *flags[int(service)] = isLinked;
}

Task<Result> LinkApi::PreviewLinked(SnsKind service)
{
    auto signedIn = co_await AskService(service, "auth");
    if (!signedIn)
        co_return signedIn.result;
    previewed = *signedIn.content;
    auto reply = co_await Post<SNS_TRANSFER_PREVIEW_RES>(PathOf(service, "transfer/preview"), previewed, NoSession | TakesRefusals);
    if (reply)
        account.transferred = reply->transferPlayerInfo;
    co_return Translate(reply.result);
}

Task<Result> LinkApi::TakeoverLinked(SnsKind service)
{
    LoadAuthInfo();
    auto const request = std::exchange(previewed, {});
    auto reply = co_await Post<USER_TRANSFER_RES>(PathOf(service, "transfer"), request, NoSession | TakesRefusals);
    if (!reply)
        co_return Translate(reply.result);
    auto login = co_await LoginAsTakenOver(*reply.content);
    if (login)
        SetLinked(service, true);
    co_return login;
}

}
