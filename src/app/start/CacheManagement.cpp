#include "app/start/CacheManagement.h"

#include "framework/assets/ExternalResources.h"
#include "framework/store/FileCacheManager.h"
#include "master/MasterManager.h"
#include "utility/DirectoryUtility.h"

namespace ziz {

void CacheManagement::DeleteAll()
{
    auto& masters = Master::MasterManager::Instance();
    masters.CancelAll();
    masters.ClearMasterVersion();
    DirectoryUtility::Clean(masters.InstallDirectory());
    ExternalResources::Instance().DeleteAllCache();
    DirectoryUtility::Clean(FileCacheManager::CacheDirectory());
}

}
