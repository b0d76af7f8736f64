#include "app/start/ContentsUpdateManager.h"

#include "data/system/SystemModel.h"
#include "framework/KeyFileManager.h"
#include "framework/NetworkConnection.h"
#include "framework/application/EngineConsole.h"
#include "framework/assets/ExternalResources.h"
#include "framework/device/StayAwake.h"
#include "framework/task/FunctionFrameLimiter.h"
#include "master/MasterDefinition.h"
#include "utility/EnginePathUtility.h"
#include "utility/PathUtility.h"
#include "utility/Stopwatch.h"

namespace ziz {

namespace {

/// Content that screens show at once.
constexpr std::string_view groups[] = {"Contents/Background", "Contents/Common", "Contents/Stories", "Contents/Tips", "Movies", "Sounds"};

void PrepareMasters()
{
    auto& manager = Master::MasterManager::Instance();
    Master::MasterDefinition::GetAllMasters();
    manager.SetInstallDirectory(EnginePathUtility::PersistentDataPath());
    manager.SetCryptoKey(KeyFileManager::Get(KeyType::MasterData));
}

}

Task<bool> ContentsUpdateManager::BuildRequireUpdateContents()
{
    PrepareMasters();
    auto& system = SystemModel::Instance();
    masters = Master::MasterManager::Instance().RequireUpdateMasters(system.masterInfo);
    assets.clear();
    if (!system.assetVersion.empty())
    {
        auto& resources = ExternalResources::Instance();
        resources.SetUrl(system.urls.asset, system.assetVersion);
        bool isKnown = co_await resources.UpdateManifest();
        if (!isKnown)
            co_return false;
        std::vector<std::string_view> wanted(std::begin(groups), std::end(groups));
        if (system.isReview)  // a store looks at the program
            wanted = {"Sounds"};
        assets = co_await resources.GetRequireUpdateAssetInfos(std::move(wanted));
    }
    Modules::EngineConsole::Event("Master", "{} of {} files are new", masters.size(), system.masterInfo.size());
    Modules::EngineConsole::Event("ExternalAsset", "{} files are new", assets.size());
    co_return true;
}

int64_t ContentsUpdateManager::CalcRequireUpdateFileSize() const
{
    int64_t size = 0;
    for (auto const& asset : assets)
        size += asset.size;
    for (auto const& master : masters)
        size += int64_t(master.size);
    return size;
}

void ContentsUpdateManager::Stop(UpdateResultStatus reason)
{
    status = reason;
    cancel.Cancel();
}

void ContentsUpdateManager::CountOne()
{
    ++done;
    onUpdateProgress.Send(float(done) / float(assets.size() + masters.size()));
}

Task<UpdateResultStatus> ContentsUpdateManager::StartUpdate()
{
    Modules::StayAwake const awake;
    std::exchange(cancel, CancelSource()).Cancel();
    status = UpdateResultStatus::Success;
    done = 0;
    onUpdateStart.Send();
    auto network = Modules::NetworkConnection::OnNotReachable().Subscribe([this] { Stop(UpdateResultStatus::NetworkError); });
    auto slowness = ExternalResources::Instance().onTimeOut.Subscribe([this](std::string const&) { Stop(UpdateResultStatus::Timeout); });
    try
    {
        co_await Update(cancel.Token());
    }
    catch (Cancelled const&)
    {
        if (status == UpdateResultStatus::Success)
            throw;
    }
    ExternalResources::Instance().SaveVersion();
    onUpdateFinish.Send();
    co_return status;
}

Task<> ContentsUpdateManager::Update(CancelToken token)
{
    Stopwatch const watch;
    auto const wanted = assets;  // the next check makes a new list
    Modules::FunctionFrameLimiter limiter(150);
    std::vector<Task<>> downloads;
    for (auto const& asset : wanted)
    {
        co_await limiter.Wait(1, token);
        downloads.push_back(UpdateAsset(asset, token));
    }
    co_await All(std::move(downloads));
    token.ThrowIfCancelled();
    Modules::EngineConsole::Event("ExternalAsset", "Update: {} files ({:.2f}ms)", wanted.size(), watch.Milliseconds());

    auto& manager = Master::MasterManager::Instance();
    auto& system = SystemModel::Instance();
    auto tables = manager.onUpdateMaster.Subscribe([this](std::string const&, double) { CountOne(); });
    auto url = PathUtility::Combine(system.urls.master, system.masterVersion);
    bool isUpToDate = masters.empty() || co_await manager.UpdateMaster(url, masters, token);
    system.isMasterLoaded = isUpToDate && co_await manager.LoadMaster(token);
    if (!system.isMasterLoaded)
        Stop(UpdateResultStatus::MasterError);
}

Task<> ContentsUpdateManager::UpdateAsset(Modules::AssetInfo asset, CancelToken token)
{
    bool isThere = co_await ExternalResources::UpdateAsset(asset.resourcePath, {}, token);
    token.ThrowIfCancelled();
    if (isThere)
        CountOne();
    else
        Stop(UpdateResultStatus::AssetError);
}

}
