#include "framework/assets/AssetInstaller.h"

#include "framework/application/EngineConsole.h"
#include "framework/store/SecurePrefs.h"
#include "utility/Hash.h"
#include "utility/PathUtility.h"
#include "utility/Stopwatch.h"
#include "utility/Text.h"

namespace Modules {

namespace {

constexpr Net::FileDownLoader::Settings ForBundles{.maxParallel = 9, .retryCount = 2, .timeOutSeconds = 60};
/// Sounds and movies are large, and the game goes on without them.
constexpr Net::FileDownLoader::Settings ForMedia{.maxParallel = 8, .retryDelaySeconds = 10, .timeOutSeconds = 180};
constexpr Net::FileDownLoader::Settings ForOthers{.maxParallel = 9};
constexpr std::string_view NextSweep = "Modules.ExternalResource.ExternalResources+Prefs-deleteUnUsedCacheTime";

/// Files of the folder, but for its list of versions.
std::vector<std::filesystem::path> FilesIn(std::filesystem::path const& folder)
{
    std::vector<std::filesystem::path> files;
    std::error_code none;
    for (auto const& entry : std::filesystem::directory_iterator(folder, none))
        if (entry.is_regular_file(none) && entry.path().filename() != "version")
            files.push_back(entry.path());
    return files;
}

/// A machine that loses its power may leave a file without its end, or without anything.
bool IsWhole(std::filesystem::path const& file, AssetInfo const& asset)
{
    std::error_code missing;
    auto const size = file_size(file, missing);
    return !missing && (asset.size == 0 || size == uint64_t(asset.size));
}

/// A file that is being written counts as the one that it will be.
bool IsWanted(AssetCatalog const& catalog, std::filesystem::path const& file)
{
    auto name = file.filename().string();
    for (std::string_view unfinished : {".part", ".new"})
        if (name.ends_with(unfinished))
            name.erase(name.size() - unfinished.size());
    return name == AssetManifest::FileName || name == "version" || catalog.HasFile(name);
}

/// Sounds and movies were once named after their whole paths: whoever has them so needn't download them again.
void RenameFormer(AssetCatalog const& catalog, std::filesystem::path const& folder, FileVersions& versions)
{
    for (auto const& asset : catalog.Files())
    {
        auto const former = Sha256(asset.resourcePath) + std::filesystem::path(asset.fileName).extension().string();
        if (!IsMedia(asset.fileName) || versions.Get(former) != asset.hash)
            continue;
        std::error_code missing;
        rename(folder / former, folder / asset.fileName, missing);
        versions.Forget(former);
        if (!missing)
            versions.Set(asset.fileName, asset.hash);
    }
}

}

AssetInstaller::AssetInstaller(std::filesystem::path place)
    : folder(std::move(place)), versions(folder), bundles(Make<Net::FileDownLoader>(ForBundles)),
      media(Make<Net::FileDownLoader>(ForMedia)), others(Make<Net::FileDownLoader>(ForOthers))
{}

bool AssetInstaller::IsCurrent(AssetInfo const& asset) const
{
    return isLocal || (versions.Get(asset.fileName) == asset.hash && IsWhole(FileOf(asset.fileName), asset));
}

Task<std::vector<AssetInfo>> AssetInstaller::FindOutdated(std::vector<AssetInfo> assets) const
{
    if (isLocal)
        assets.clear();
    std::vector<bool> isListed;
    for (auto const& asset : assets)
        isListed.push_back(versions.Get(asset.fileName) == asset.hash);
    return OnWorker([assets = std::move(assets), isListed = std::move(isListed), folder = folder] {
        std::vector<AssetInfo> outdated;
        for (size_t i = 0; i < assets.size(); ++i)
            if (!isListed[i] || !IsWhole(folder / assets[i].fileName, assets[i]))
                outdated.push_back(assets[i]);
        return outdated;
    });
}

Task<> AssetInstaller::Install(AssetInfo asset, std::function<void(float)> onProgress, CancelToken token)
{
    if (IsCurrent(asset))
        co_return;
    Net::DownloadRequest request{
        .url = fmt::format("{}?v={}", PathUtility::Combine(url, asset.fileName), asset.hash),
        .file = PathUtility::CombineInside(folder.string(), asset.fileName),
        .size = asset.size ? std::optional(uint64_t(asset.size)) : std::nullopt,
        .hash = asset.hash,
        .onProgress = std::move(onProgress),
        .onFailure = [this, path = asset.resourcePath](HttpReply const& reply) {
            if (reply.isTimedOut && !IsMedia(path))
                onTimeOut.Send(path);
            return true;
        }};
    auto& downLoader = asset.isBundled ? *bundles : IsMedia(asset.fileName) ? *media : *others;
    co_await downLoader.Download(std::move(request), std::move(token));
    versions.Set(asset.fileName, asset.hash);
    SaveSoon().Forget();
}

/// Once for all files of a second.
Task<> AssetInstaller::SaveSoon()
{
    if (std::exchange(willSave, true))
        co_return;
    co_await RealSeconds(1);
    willSave = false;
    versions.Save();
}

Task<> AssetInstaller::Sweep(std::shared_ptr<AssetCatalog const> catalog)
{
    if (isLocal)
        co_return;
    RenameFormer(*catalog, folder, versions);
    constexpr std::chrono::days interval{1};
    auto const now = DateTime::Now(), next = SecurePrefs::Get<DateTime>(NextSweep);
    bool const isDue = now >= next || next > now + interval;  // the device's clock may have been wrong
    if (!isDue)
        co_return;

    auto find = [catalog, folder = folder] {
        auto files = FilesIn(folder);
        std::erase_if(files, [&](auto const& file) { return IsWanted(*catalog, file); });
        return files;
    };
    Delete(co_await OnWorker(std::move(find)));
    SecurePrefs::Set(NextSweep, now + interval);
}

void AssetInstaller::CancelDownloads()
{
    for (auto const& downLoader : {bundles, media, others})
        downLoader->ForceCancelAll();
}

void AssetInstaller::DeleteAll()
{
    if (isLocal)
        return;
    CancelDownloads();
    versions.Clear();
    Delete(FilesIn(folder));
}

void AssetInstaller::Delete(std::vector<std::filesystem::path> const& files)
{
    Stopwatch const watch;
    std::string deleted;
    for (auto const& file : files)
    {
        versions.Forget(file.filename());
        std::error_code problem;
        if (remove(file, problem))
            deleted += file.filename().string() + '\n';
        if (problem)
            LogError("{} can't be deleted: {}", file.string(), problem.message());
    }
    versions.Save();
    if (deleted.empty())
        return;
    auto const title = fmt::format("Delete cache files ({:.1f}ms)\nDirectory : {}", watch.Milliseconds(), folder.string());
    for (auto const& block : ChunkLog(deleted, title))
        EngineConsole::Event("ExternalAsset", "{}", block);
}

}
