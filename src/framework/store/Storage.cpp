#include "framework/store/Storage.h"

#include "framework/settings/Config.h"
#include "platform/Log.h"

namespace ziz {

int64_t Storage::GetFreeDiskSpace()
{
    auto folder = Config::ContentDir();
    std::filesystem::create_directories(folder);
    auto const free = int64_t(std::filesystem::space(folder).available);
    Log("GetFreeDiskSpace = {}: {}bytes", folder, free);
    return free;
}

}
