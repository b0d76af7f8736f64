// Brings what the game downloads up to date: its tables, and the content that every screen needs. The rest of the
// content comes when a screen first asks for it.
#pragma once

#include "framework/assets/AssetManifest.h"
#include "master/MasterManager.h"
#include "platform/Enum.h"

namespace ziz {

ENUM(UpdateResultStatus, Success, NetworkError, AssetError, MasterError, Timeout)

class ContentsUpdateManager : public Extensions::Singleton<ContentsUpdateManager>
{
public:
    /// Finds out what the server has in another version; its answer to app/init must be known. False if it can't tell.
    Task<bool> BuildRequireUpdateContents();

    int64_t CalcRequireUpdateFileSize() const;

    /// Downloads it, and loads the tables in any case. The first failure ends it.
    Task<UpdateResultStatus> StartUpdate();

    Event<> onUpdateStart, onUpdateFinish;
    Event<float> onUpdateProgress;  ///< from 0 to 1

private:
    Task<> Update(CancelToken token);
    Task<> UpdateAsset(Modules::AssetInfo asset, CancelToken token);
    void CountOne();
    void Stop(UpdateResultStatus reason);

    std::vector<Modules::AssetInfo> assets;
    std::vector<Master::MasterInfo> masters;
    size_t done = 0;
    UpdateResultStatus status = UpdateResultStatus::Success;
    CancelSource cancel;
};

}
