#include "framework/assets/ExternalResources.h"

#include "framework/NetworkConnection.h"
#include "framework/application/EngineConsole.h"
#include "framework/settings/ProjectSettings.h"
#include "platform/Json.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/Hash.h"
#include "utility/PathUtility.h"
#include "utility/Stopwatch.h"

namespace Modules {

namespace {

constexpr size_t openBundles = 16;

/// Of content that didn't come with the program, but must lie among what did.
std::filesystem::path UnpackedFolder()
{
    return PathUtility::Combine(EnginePathUtility::TemporaryCachePath(), "Content");
}

/// How long something took, and of which files.
void Report(std::string_view what, std::string_view name, Stopwatch const& watch, std::span<AssetInfo const> files = {})
{
    std::string lines;
    for (auto const& file : files)
        lines += fmt::format("\nResourcePath = {}, FileName = {}, Hash = {}, Group = {}", file.resourcePath, file.fileName, file.hash, file.group);
    EngineConsole::Event("ExternalAsset", "{}: {} ({:.2f}ms){}", what, name, watch.Milliseconds(), lines);
}

/// Where an asset lies among the content: what several games share has a folder of its own.
std::string AssetPath(std::string_view path)
{
    constexpr std::string_view shared = "Share:";
    auto const& settings = ziz::ProjectSettings::Instance();
    return path.starts_with(shared) ? PathUtility::Combine(settings.shareResourcesFolderName, path.substr(shared.size()))
                                    : PathUtility::Combine(settings.externalResourcesFolderName, path);
}

/// Throws if the path leads out of the content that comes with the program.
std::filesystem::path PackagedFile(std::string const& path)
{
    auto const file = std::filesystem::path(AssetPath(path)).relative_path().string();
    PathUtility::CombineInside("content", file);
    return ContentPath(file);
}

/// What came was again and again something else than the list of content promises.
bool IsReplaced(std::exception const& cause)
{
    auto const* request = dynamic_cast<EngineWebRequestErrorException const*>(&cause);
    return request && request->reply.result == HttpResult::DataProcessingError;
}

/// Deletes an installed file that isn't any more what was downloaded.
Task<> DropIfDamaged(Own<AssetInstaller> installer, AssetInfo asset)
{
    if (installer->IsLocal() || !installer->IsCurrent(asset))
        co_return;
    auto const file = installer->FileOf(asset.fileName);
    auto compare = [file, hash = asset.hash] {
        try
        {
            return Sha256(ReadFile(file)) == hash;
        }
        catch (std::exception const&)
        {
            return false;
        }
    };
    bool const isWhole = co_await OnWorker(std::move(compare));
    if (isWhole)
        co_return;
    EngineConsole::Event("ExternalAsset", "{} is damaged and comes anew", asset.fileName);
    installer->Delete({file});
}

}

void ExternalResources::OnCreate()
{
    catalog = std::make_shared<AssetCatalog const>(AssetManifest());
    SetInstallDirectory(EnginePathUtility::PersistentDataPath());
}

void ExternalResources::SetInstallDirectory(std::string const& directory)
{
    installer = Make<AssetInstaller>(PathUtility::Combine(directory, "Contents"));
    installer->onTimeOut.Subscribe(*this, [this](std::string const& path) {
        LogWarning("Timeout {}", path);
        onTimeOut.Send(path);
    });
}

void ExternalResources::UsePackedFolder(std::filesystem::path const& folder)
{
    installer = Make<AssetInstaller>(folder);
    installer->SetLocalMode(true);
}

void ExternalResources::SetUrl(std::string const& remoteUrl, std::string const& wanted)
{
    if (remoteUrl.empty())
        LogWarning("Invalid assetBundle url.");
    version = wanted;
    installer->SetUrl(PathUtility::Combine(remoteUrl, "Standalone", version));
}

void ExternalResources::Fail(std::string const& problem)
{
    LogError("{}", problem);
    onError.Send(problem);
}

Task<bool> ExternalResources::UpdateManifest(CancelToken token)
{
    Stopwatch const watch;
    std::string const path(AssetManifest::ResourcePath);
    try
    {
        AssetInfo manifest{.resourcePath = path, .fileName = std::string(AssetManifest::FileName), .hash = version, .isBundled = true};
        co_await DropIfDamaged(installer, manifest);
        co_await installer->Install(manifest, {}, token);
        co_await ReadManifest();
        isCutOff = false;  // the player begins anew
    }
    catch (std::runtime_error const& error)
    {
        std::string const problem = "The list of content can't be updated";
        NetworkConnection::LogFailure(problem, error);
        onError.Send(problem);
        co_return false;
    }
    token.ThrowIfCancelled();
    for (auto const* event : {&onUpdateAsset, &onLoadAsset, &onUnloadAsset})
        event->Send(path);
    Report("UpdateManifest", version, watch);
    installer->Sweep(catalog).Forget();
    co_return true;
}

Task<> ExternalResources::ReadManifest()
{
    auto read = [file = installer->FileOf(std::string(AssetManifest::FileName)), decode = decodeBundle] {
        auto content = ReadBundle(ReadFile(file), decode);
        return std::make_shared<AssetCatalog const>(FromJson<AssetManifest>(AsText(content.at("manifest.json"))));
    };
    catalog = co_await OnWorker(std::move(read));
}

Task<std::vector<AssetInfo>> ExternalResources::GetRequireUpdateAssetInfos(std::vector<std::string_view> groups)
{
    return installer->FindOutdated(catalog->Files(groups));
}

Task<bool> ExternalResources::UpdateAsset(std::string path, std::function<void(float)> onProgress, CancelToken token)
{
    auto& self = Instance();
    auto const* found = self.catalog->Find(path);
    if (!found)
    {
        self.Fail(fmt::format("There is no {} to be downloaded", path));
        co_return false;
    }
    auto asset = *found;
    co_return co_await self.Update(asset, std::move(onProgress), std::move(token));
}

Task<bool> ExternalResources::Update(AssetInfo asset, std::function<void(float)> onProgress, CancelToken token)
{
    Stopwatch const watch;
    auto missing = catalog->WithDependencies(asset);
    std::erase_if(missing, [this](auto const& needed) { return installer->IsCurrent(needed); });
    if (missing.empty() && !installer->IsLocal())
        co_return true;
    try
    {
        if (beforeUpdate)
            co_await beforeUpdate(asset.resourcePath);
        std::vector<Task<>> installs;
        for (auto const& needed : missing)
            installs.push_back(installer->Install(needed, installs.empty() ? onProgress : nullptr, token));
        co_await All(std::move(installs));
        if (afterUpdate)
            co_await afterUpdate(asset.resourcePath);
    }
    catch (Cancelled const&)
    {
        co_return false;
    }
    catch (std::exception const& error)
    {
        auto const problem = fmt::format("{} can't be downloaded", asset.resourcePath);
        bool const isTold = IsReplaced(error) && onReplaced.HasSubscribers();
        if (isTold || std::exchange(isCutOff, true))
            LogWarning("{}: {}", problem, error.what());
        else
            NetworkConnection::LogFailure(problem, error), onError.Send(problem);
        if (isTold)
            onReplaced.Send(asset.resourcePath);
        co_return false;
    }
    isCutOff = false;
    if (EngineConsole::tellsRoutine)  // it may only have waited for others
        Report("Update", asset.resourcePath, watch, missing);
    onUpdateAsset.Send(asset.resourcePath);
    co_return true;
}

void ExternalResources::DeleteAllCache()
{
    UnloadAllAssetBundles();
    latestPictures.clear();
    std::error_code ignored;
    remove_all(UnpackedFolder(), ignored);
    installer->DeleteAll();
}

void ExternalResources::DeleteCache(std::vector<std::string> const& paths)
{
    std::vector<std::filesystem::path> files;
    for (auto const& path : paths)
        if (auto const* asset = catalog->Find(path); asset && !installer->IsLocal())
        {
            if (asset->isBundled)
                UnloadAssetBundle(path);
            files.push_back(installer->FileOf(asset->fileName));
        }
    installer->Delete(files);
}

std::vector<std::pair<std::string, int>> ExternalResources::LoadedBundles() const
{
    std::vector<std::pair<std::string, int>> files;
    for (auto const& [bundle, holders] : bundles.Held())
        files.emplace_back(bundle.first, holders);
    return files;
}

void ExternalResources::UnloadAllAssetBundles()
{
    for (auto const& [file, holders] : LoadedBundles())
        onUnloadAsset.Send(file);
    latestBundles.clear();
}

void ExternalResources::UnloadAssetBundle(std::string const& path)
{
    if (auto const* asset = catalog->Find(path); !asset || !asset->isBundled)
        return Fail(fmt::format("No bundle can be closed for {}: {}", path, asset ? "it lies in a file of its own" : "nobody knows it"));
    if (std::erase_if(latestBundles, [&](auto const& bundle) { return bundle->contains(path); }))
        onUnloadAsset.Send(path);
}

bool ExternalResources::ExistAsset(std::string const& path)
{
    return Instance().catalog->Find(path) || exists(PackagedFile(path));
}

Task<std::optional<std::filesystem::path>> ExternalResources::LoadFile(std::string path)
{
    auto& self = Instance();
    auto file = co_await self.FindFile(path);
    if (file)
        self.onLoadAsset.Send(path);
    co_return file;
}

Task<std::optional<std::filesystem::path>> ExternalResources::FindFile(std::string path)
{
    if (auto const* found = catalog->Find(path); found && !found->isBundled)
    {
        auto asset = *found;
        bool isThere = co_await Bring(asset);
        co_return isThere ? std::optional(installer->FileOf(asset.fileName)) : std::nullopt;
    }
    if (auto file = PackagedFile(path); exists(file))
        co_return file;
    Fail(fmt::format("There is no {}", path));
    co_return std::nullopt;
}

/// What lies in a packed folder is there as it is.
Task<bool> ExternalResources::Bring(AssetInfo asset)
{
    if (installer->IsLocal())
        co_return true;
    co_return co_await Update(std::move(asset), {}, {});
}

Task<bool> ExternalResources::Unpack(std::string path)
{
    auto& self = Instance();
    auto const* found = self.catalog->Find(path);
    if (!found || !found->isBundled)
        co_return exists(PackagedFile(path));

    auto const asset = *found;
    auto const isWhole = co_await LoadAsset<std::string>(path);  // else it comes anew
    if (!isWhole)
        co_return false;
    auto const bundle = co_await self.OpenBundle(asset);
    if (!bundle)
        co_return false;
    auto write = [bundle] {
        for (auto const& [name, content] : *bundle)
            if (auto const file = PathUtility::CombineInside(UnpackedFolder().string(), name); ReadFileIfExists(file) != content)
                ReplaceFile(file, content);
    };
    try
    {
        co_await OnWorker(std::move(write));
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (std::exception const& error)
    {
        self.Fail(fmt::format("{} can't be unpacked: {}", path, error.what()));
        co_return false;
    }
    SetAddedContentFolder(UnpackedFolder());
    co_return true;
}

Task<ExternalResources::Asset> ExternalResources::Load(std::string path, Reader const& reader)
{
    std::pair key(&reader, path);
    return assets.Get(std::move(key), [this, path = std::move(path), &reader] { return Read(path, reader); });
}

/// What lies damaged on the device is read again when it has come anew.
Task<ExternalResources::Asset> ExternalResources::Read(std::string path, Reader const& reader)
{
    Stopwatch const watch;
    std::string problem;
    for (bool isLastAttempt : {false, true})
    {
        try
        {
            if (beforeLoad)
                co_await beforeLoad(path);
            auto source = co_await Find(path);
            if (!source)
                co_return nullptr;
            auto read = [source = std::move(source), &reader] { return reader.read(source()); };
            Asset asset;
            if (reader.isForMainThread)
                asset = read();
            else
                asset = co_await OnWorker(std::move(read));
            if (afterLoad)
                co_await afterLoad(path);
            if (EngineConsole::IsWorthTelling(watch))
            {
                auto const* known = catalog->Find(path);
                auto const files = known ? catalog->WithDependencies(*known) : std::vector<AssetInfo>();
                Report(installer->IsLocal() ? "[LocalMode] Load" : "Load", path, watch, files);
            }
            onLoadAsset.Send(path);
            co_return asset;
        }
        catch (Cancelled const&)
        {
            throw;
        }
        catch (std::exception const& error)
        {
            problem = error.what();
        }
        if (auto const* asset = catalog->Find(path); asset && !isLastAttempt)
            co_await DropIfDamaged(installer, *asset);
    }
    Fail(fmt::format("{} can't be loaded: {}", path, problem));
    co_return nullptr;
}

Task<ExternalResources::Source> ExternalResources::Find(std::string path)
{
    if (auto const* found = catalog->Find(path); found && found->isBundled)
    {
        auto bundle = co_await OpenBundle(*found);
        if (!bundle)
            co_return nullptr;
        co_return [path, bundle] { return AssetContent{path, bundle->at(AssetPath(path))}; };
    }
    auto file = co_await FindFile(path);
    if (!file)
        co_return nullptr;
    co_return [path, file = *file] { return AssetContent{path, ReadFile(file)}; };
}

Task<std::shared_ptr<AssetBundle const>> ExternalResources::OpenBundle(AssetInfo asset)
{
    bool isThere = co_await Bring(asset);
    if (!isThere)
        co_return nullptr;
    auto open = [this, file = asset.fileName] { return ReadBundleFile(file); };
    auto bundle = co_await bundles.Get(std::pair(asset.fileName, asset.hash), open);
    std::erase(latestBundles, bundle);
    latestBundles.push_back(bundle);
    if (latestBundles.size() > openBundles)
        latestBundles.pop_front();
    co_return bundle;
}

Task<std::shared_ptr<AssetBundle const>> ExternalResources::ReadBundleFile(std::string fileName)
{
    auto read = [file = installer->FileOf(fileName), decode = decodeBundle] {
        return std::make_shared<AssetBundle const>(ReadBundle(ReadFile(file), decode));
    };
    auto bundle = co_await OnWorker(std::move(read));
    onOpenBundle.Send(fileName);
    co_return bundle;
}

}
