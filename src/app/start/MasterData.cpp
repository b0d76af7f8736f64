#include "app/start/MasterData.h"

#include "data/system/SystemModel.h"
#include "framework/application/EngineConsole.h"
#include "framework/KeyFileManager.h"
#include "master/MasterDefinition.h"
#include "utility/EnginePathUtility.h"
#include "utility/PathUtility.h"

namespace ziz {

Task<bool> UpdateMasterData(CancelToken token)
{
    auto& manager = Master::MasterManager::Instance();
    Master::MasterDefinition::GetAllMasters();
    manager.SetInstallDirectory(EnginePathUtility::PersistentDataPath());
    manager.SetCryptoKey(KeyFileManager::Get(KeyType::MasterData));

    auto& system = SystemModel::Instance();
    auto changed = manager.RequireUpdateMasters(system.masterInfo);
    Modules::EngineConsole::Event("Master", "{} of {} files are new", changed.size(), system.masterInfo.size());
    auto url = PathUtility::Combine(system.urls.master, system.masterVersion);
    bool isUpToDate = changed.empty() || co_await manager.UpdateMaster(url, changed, token);
    system.isMasterLoaded = isUpToDate && co_await manager.LoadMaster(token);
    co_return system.isMasterLoaded;
}

}
