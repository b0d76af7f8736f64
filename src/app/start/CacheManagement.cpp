#include "app/start/CacheManagement.h"

#include "framework/application/EngineConsole.h"
#include "framework/assets/ExternalResources.h"
#include "framework/sound/SoundManagement.h"
#include "framework/store/FileCacheManager.h"
#include "master/MasterManager.h"
#include "utility/DirectoryUtility.h"
#include "utility/EnginePathUtility.h"

namespace ziz {

void CacheManagement::DeleteAll()
{
    auto& masters = Master::MasterManager::Instance();
    masters.CancelAll();
    masters.SetInstallDirectory(EnginePathUtility::PersistentDataPath());  // not what came with the program
    masters.ClearMasterVersion();
    Modules::EngineConsole::Event("Master", "Clear MasterVersion");
    DirectoryUtility::Clean(masters.InstallDirectory());
    SoundManagement::Instance().ReleaseAll();
    ExternalResources::Instance().DeleteAllCache();
    DirectoryUtility::Clean(FileCacheManager::CacheDirectory());
}

}
