#include "framework/download/TextureWebDownload.h"

#include "framework/NetworkConnection.h"
#include "framework/application/EngineConsole.h"
#include "platform/Clock.h"

namespace Modules::Net {

Task<HttpReply> TextureWebDownload::Ask(std::string url, CancelToken token)
{
    double const end = GetClock().unscaledTime + timeOutSeconds;
    auto const answer = running = SendHttp({.url = std::move(url), .timeOutSeconds = timeOutSeconds}, token);
    co_await Until([&] { return answer.IsDone() || GetClock().unscaledTime >= end; }, token);
    if (answer.IsDone())
        co_return co_await answer;
    answer.Cancel();
    co_return HttpReply{.result = HttpResult::ConnectionError, .isTimedOut = true, .error = "no whole answer in time"};
}

Task<std::shared_ptr<Texture>> TextureWebDownload::Download(std::string url)
{
    Cancel();
    Stopwatch const watch;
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
        Fail(url, reply);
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
    EngineConsole::Event("Download", "URL: {} ({:.1f}ms)", url, watch.Milliseconds());
    onComplete.Send(texture);
    co_return texture;
}

void TextureWebDownload::Fail(std::string const& url, HttpReply const& reply) const
{
    auto const& event = reply.isTimedOut ? onTimeout : onError;
    if (!event.HasSubscribers())
        LogError("WebRequest {} : {}\n\n[URL]\n{}", reply.isTimedOut ? "Timeout" : "Error", reply.error, url);
    event.Send();
}

void TextureWebDownload::Cancel(bool isTold)
{
    bool const isRunning = !running.IsDone();
    std::exchange(cancel, CancelSource()).Cancel();
    if (isRunning && isTold)
        throw EngineWebRequestErrorException({.result = HttpResult::ConnectionError, .error = "it was cancelled"});
}

}
