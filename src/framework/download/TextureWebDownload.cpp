#include "framework/download/TextureWebDownload.h"

#include "framework/NetworkConnection.h"
#include "platform/Clock.h"
#include "platform/Log.h"

namespace Modules::Net {

Task<HttpReply> TextureWebDownload::Ask(std::string url, CancelToken token) const
{
    double const end = GetClock().unscaledTime + timeOutSeconds;
    auto const answer = SendHttp({.url = std::move(url), .timeOutSeconds = timeOutSeconds}, token);
    co_await Until([&] { return answer.IsDone() || GetClock().unscaledTime >= end; }, token);
    if (answer.IsDone())
        co_return co_await answer;
    answer.Cancel();
    co_return HttpReply{.result = HttpResult::ConnectionError, .isTimedOut = true, .error = "no whole answer in time"};
}

Task<std::shared_ptr<Texture>> TextureWebDownload::Download(std::string url)
{
    Cancel();
    auto const token = cancel.Token();
    auto reply = co_await Ask(url, token);
    for (int asked = 1; reply.isTimedOut && asked < retryCount; ++asked)
    {
        LogWarning("{} is asked for again: {}", url, reply.error);
        co_await RealSeconds(retryDelaySeconds, token);
        reply = co_await Ask(url, token);
    }
    if (!reply.IsSuccess())
    {
        (reply.isTimedOut ? onTimeout : onError).Send();
        throw EngineWebRequestErrorException(std::move(reply));
    }

    std::shared_ptr<Texture> texture;
    try
    {
        auto read = [url, body = std::move(reply.body)] { return ReadPng(body, url); };
        texture = std::make_shared<Texture>(co_await OnWorker(std::move(read), token));
    }
    catch (std::runtime_error const& error)
    {
        LogWarning("{}", error.what());
        co_return nullptr;
    }
    onComplete.Send(texture);
    co_return texture;
}

void TextureWebDownload::Cancel()
{
    std::exchange(cancel, CancelSource()).Cancel();
}

}
