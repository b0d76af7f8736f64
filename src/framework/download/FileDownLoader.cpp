#include "framework/download/FileDownLoader.h"

#include "framework/NetworkConnection.h"
#include "utility/File.h"
#include "utility/Hash.h"
#include "utility/Stopwatch.h"

namespace Modules::Net {

namespace {

/// Asks every cache on the way for the content as it is now.
std::string WithoutCaches(std::string const& url)
{
    auto now = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch());
    return fmt::format("{}{}t={}", url, url.find('?') == url.npos ? '?' : '&', now.count());
}

/// Empty if the content is what was promised.
std::string Mistake(DownloadRequest const& request, std::filesystem::path const& content)
{
    auto size = file_size(content);
    if (request.size && size != *request.size)
        return fmt::format("{} bytes came, not {}", size, *request.size);
    if (!request.hash.empty() && Sha256(MappedFile(content)) != request.hash)
        return "other content came than was promised";
    return {};
}

/// Puts the content in its place if it is whole; otherwise the reply tells why not.
Task<> Keep(DownloadRequest const& request, std::filesystem::path const& content, HttpReply& reply)
{
    auto check = [request, content] { return Mistake(request, content); };
    auto mistake = co_await OnWorker(std::move(check));
    if (mistake.empty())
        co_return rename(content, request.file);

    remove(content);
    reply.result = HttpResult::DataProcessingError;
    reply.error = mistake;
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
    Stopwatch const watch;

    HttpRequest get{.url = WithoutCaches(request.url), .file = request.file.string() + ".new",
                    .maxSize = request.size.value_or(HttpRequest().maxSize), .timeOutSeconds = settings.timeOutSeconds,
                    .onProgress = request.onProgress};
    for (int retriesLeft = settings.retryCount;; --retriesLeft)
    {
        auto reply = co_await SendHttp(get, token);
        if (reply.IsSuccess())
            co_await Keep(request, get.file, reply);
        if (reply.IsSuccess())
            co_return onComplete.Send(request.url, watch.Milliseconds());

        bool const mayRepeat = !request.onFailure || request.onFailure(reply);
        if (!mayRepeat || retriesLeft == 0)
            throw EngineWebRequestErrorException(std::move(reply));
        co_await RealSeconds(settings.retryDelaySeconds, token);
    }
}

}
