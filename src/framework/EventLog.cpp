#include "framework/EventLog.h"

#include "platform/Log.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"

#include <fcntl.h>
#include <unistd.h>

namespace Modules::EventLog {

void WriteLine(std::string line)
{
    constexpr size_t maxFileSize = 1'000'000;
    Path const path = EnginePathUtility::PersistentDataPath() + "/events.jsonl";
    std::error_code none;
    if (auto const size = std::filesystem::file_size(path, none); !none && size > maxFileSize)
        std::filesystem::rename(path, PreviousCopy(path), none);

    line += '\n';
    int const file = open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    if (file < 0 || write(file, line.data(), line.size()) != ssize_t(line.size()))
        LogWarning("an event could not be written to \"{}\"", path.native());
    if (file >= 0)
        close(file);
}

}
