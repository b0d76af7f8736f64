#include "framework/store/Storage.h"

#include "framework/settings/Config.h"

namespace ziz {

int64_t Storage::GetFreeDiskSpace()
{
    auto folder = Config::ContentDir();
    std::filesystem::create_directories(folder);
    return int64_t(std::filesystem::space(folder).available);
}

}
