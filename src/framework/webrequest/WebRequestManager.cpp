#include "framework/webrequest/WebRequestManager.h"

#include "utility/PathUtility.h"

namespace Modules::Net {

void WebRequestManager::ForceCancelAll()
{
    std::exchange(cancel, CancelSource()).Cancel();
}

HttpRequest WebRequestManager::Prepare(std::string method, std::string_view path, UrlParams const& params, std::string body) const
{
    return {.url = PathUtility::Combine(settings.hostUrl, path) + settings.format.EncodeQuery(params),
            .method = std::move(method),
            .headers = headers,
            .body = std::move(body),
            .timeOutSeconds = settings.timeOutSeconds};
}

Task<> WebRequestManager::Run(HttpRequest const& request, Type const& type, void* result, bool& received)
{
    auto token = cancel.Token();
    auto info = tracker.Start(request);
    try
    {
        for (int retries = 0;; ++retries)
        {
            auto reply = co_await SendHttp(request, token);
            auto error = Decode(reply, type, result);
            received = error.empty();
            bool isOver = received || retries == settings.retryCount || co_await WaitErrorHandling(reply) == RequestErrorHandle::Cancel;
            if (isOver)
            {
                tracker.Update(*info, received ? ApiInfo::Success : ApiInfo::Failure, reply, error);
                co_return;
            }
            tracker.Update(*info, ApiInfo::Retry, reply, error);
            co_await RealSeconds(settings.retryDelaySeconds, token);
        }
    }
    catch (Cancelled const&)
    {
        tracker.Update(*info, ApiInfo::Cancel);
        throw;
    }
}

std::string WebRequestManager::Decode(HttpReply const& reply, Type const& type, void* result) const
{
    if (!reply.IsSuccess())
        return reply.error.empty() ? "no success" : reply.error;
    try
    {
        settings.format.DecodeBody(reply.body, type, result);
        return {};
    }
    catch (std::exception const& error)
    {
        return error.what();
    }
}

}
