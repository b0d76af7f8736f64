#include "framework/webrequest/WebRequestManager.h"

#include "framework/application/EngineConsole.h"
#include "platform/Json.h"
#include "utility/PathUtility.h"
#include "utility/Stopwatch.h"

namespace Modules::Net {

void WebRequestManager::ForceCancelAll()
{
    std::exchange(cancel, CancelSource()).Cancel();
    OnCancel();
}

void WebRequestManager::SetHeader(std::string name, std::string_view value, bool encrypt)
{
    auto const& key = settings.format.key;
    std::erase_if(headers, [&](auto const& header) { return header.first == name; });
    headers.emplace_back(std::move(name), encrypt && key && settings.format.encryptHeader ? AESExtension::EncryptText(value, *key) : std::string(value));
}

HttpRequest WebRequestManager::Prepare(std::string method, std::string_view path, UrlParams params, std::string body) const
{
    params.insert(params.begin(), urlParams.begin(), urlParams.end());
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
        Stopwatch const watch;
        OnStart(request);
        for (int retries = 0;;)
        {
            auto reply = co_await SendHttp(request, token);
            auto error = Decode(reply, type, result);
            received = error.empty();
            if (received)
                OnComplete(request, type, result, watch.Milliseconds());
            else if (reply.IsSuccess())
                OnError(request, error);

            auto next = RequestErrorHandle::Cancel;
            if (!received && retries < settings.retryCount)
                next = co_await WaitErrorHandling(reply);
            else if (!received)
                OnRetryLimit(request);
            if (next == RequestErrorHandle::Cancel)
            {
                tracker.Update(*info, received ? ApiInfo::Success : ApiInfo::Failure, reply, error);
                co_return;
            }
            retries += next == RequestErrorHandle::Retry;
            tracker.Update(*info, ApiInfo::Retry, reply, error);
            co_await RealSeconds(settings.retryDelaySeconds, token);
            OnRetry(request);
        }
    }
    catch (Cancelled const&)
    {
        tracker.Update(*info, ApiInfo::Cancel);
        throw;
    }
}

void WebRequestManager::OnComplete(HttpRequest const& request, Type const& type, void const* result, double milliseconds)
{
    if (!logEnable)
        return;
    auto const url = std::string_view(request.url).substr(0, request.url.find('?'));  // what follows may be secret
    auto const path = url.substr(std::min(settings.hostUrl.size(), url.size()));
    std::string text;
    WriteJson(type, result, text);
    Modules::EngineConsole::Event("API", "{} ({:.1f}ms)\n\nURL: {}\nResult: {}\n", path, milliseconds, url, text);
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
