#include "api/NoticeDownloads.h"

#include "data/system/Notices.h"
#include "data/system/SystemModel.h"
#include "framework/assets/AssetKind.h"
#include "framework/store/FileCacheManager.h"
#include "platform/Browser.h"
#include "platform/Http.h"
#include "utility/Text.h"
#include "utility/Time.h"

namespace ziz::NoticeDownloads {

namespace {

/// Of the first notice that has this page or picture; 0 if none has it.
int64_t UpdateOf(std::string_view path)
{
    auto const& all = Notices::Instance().all;
    auto const found = std::ranges::find_if(all, [&](NoticeInfo const& notice) {
        return path == "Html/" + notice.contentUrl || path == "Image/Banner/" + notice.pickupImagePath || path == "Image/Topic/" + notice.topicImagePath;
    });
    return found == all.end() ? 0 : TimeExtensions::ToUnixTime(found->lastUpdate);
}

/// One of the few downloads that run at once.
struct Turn
{
    static inline int taken = 0;

    Turn() { ++taken; }
    ~Turn() { --taken; }
};

/// Whatever goes wrong, it is tried again.
Task<Bytes> Download(std::string url)
{
    constexpr int attempts = 4, atOnce = 5;
    constexpr double pause = 2;
    co_await Until([] { return Turn::taken < atOnce; });
    Turn const turn;
    HttpRequest const request{.url = std::move(url)};
    for (int attempt = 1;; ++attempt)
    {
        auto const reply = co_await SendHttp(request);
        if (reply.IsSuccess())
            co_return Bytes(reply.body.begin(), reply.body.end());
        LogWarning("DownloadRequest {} : {}\n\n[URL]\n{}", reply.isTimedOut ? "Timeout" : "Error", reply.error, request.url);
        if (attempt == attempts)
            co_return {};
        co_await RealSeconds(pause);
    }
}

}

Task<Bytes> Load(std::string path)
{
    constexpr int64_t kept = std::chrono::milliseconds(std::chrono::days(30)).count();
    auto const updateAt = UpdateOf(path);
    if (updateAt > 0 && FileCacheManager::HasCache(path, updateAt))
        if (auto known = FileCacheManager::Load(path))
            co_return std::move(*known);

    auto url = Replace(path, " ", "%20");
    if (!IsWebAddress(url))
        url = fmt::format("{}/{}", SystemModel::Instance().urls.information, url);
    auto content = co_await Download(std::move(url));
    if (updateAt > 0 && !content.empty())
        FileCacheManager::Save(content, path, updateAt, updateAt + kept);
    co_return content;
}

Task<std::shared_ptr<Sprite const>> LoadPicture(std::string path)
{
    auto content = co_await Load(path);
    if (content.empty())
        co_return nullptr;
    Modules::AssetContent asset{std::move(path), std::move(content)};
    auto const read = OnWorker([asset = std::move(asset)]() mutable { return Modules::AssetKind<Sprite>::Read(std::move(asset)); });
    co_return co_await read;
}

}
