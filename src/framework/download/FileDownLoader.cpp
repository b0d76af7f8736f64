#include "framework/download/FileDownLoader.h"

#include "framework/NetworkConnection.h"

namespace Modules::Net {

namespace {

/// Asks every cache on the way for the content as it is now.
std::string WithoutCaches(std::string const& url)
{
    auto now = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch());
    return fmt::format("{}{}t={}", url, url.find('?') == url.npos ? '?' : '&', now.count());
}

/// Puts the content in its place if it is whole; otherwise the reply tells why not.
void Keep(DownloadRequest const& request, std::filesystem::path const& content, HttpReply& reply)
{
    auto size = file_size(content);
    if (!request.size || size == *request.size)
        return rename(content, request.file);

    remove(content);
    reply.result = HttpResult::DataProcessingError;
    reply.error = fmt::format("{} bytes came, not {}", size, *request.size);
}

}

Task<> FileDownLoader::Download(DownloadRequest request, CancelToken token)
{
    std::erase_if(running, [](auto const& each) { return each.second.IsDone(); });
    auto& sameUrl = running[request.url];
    if (!sameUrl)
        sameUrl = Run(std::move(request), std::move(token));

    auto download = sameUrl;
    co_await download;
}

Task<> FileDownLoader::Run(DownloadRequest request, CancelToken token)
{
    CancelSource both{token, cancel.Token()};
    co_await queue.Add([&] { return Transfer(request, both.Token()); }, both.Token());
}

void FileDownLoader::ForceCancelAll()
{
    std::exchange(cancel, CancelSource()).Cancel();
}

Task<> FileDownLoader::Transfer(DownloadRequest const& request, CancelToken token)
{
    co_await NetworkConnection::WaitNetworkReachable(token);
    create_directories(request.file.parent_path());

    HttpRequest get{.url = WithoutCaches(request.url), .file = request.file.string() + ".new", .onProgress = request.onProgress};
    for (int retriesLeft = settings.retryCount;; --retriesLeft)
    {
        auto reply = co_await SendHttp(get, token);
        if (reply.IsSuccess())
            Keep(request, get.file, reply);
        if (reply.IsSuccess())
            co_return;

        onAttemptFailed.Send(request.url, reply);
        if (retriesLeft == 0)
            throw EngineWebRequestErrorException(std::move(reply));
        co_await RealSeconds(settings.retryDelaySeconds, token);
    }
}

}
