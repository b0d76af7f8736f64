#include "framework/device/NativePlugin.h"

#include "framework/store/SecurePrefs.h"
#include "utility/Cipher.h"
#include "utility/Hash.h"

#include <malloc.h>
#include <sys/utsname.h>

#include <fstream>

namespace ziz::NativePlugin {

namespace {

/// A line of these system files reads "MemTotal:  16384 kB".
int64_t ReadMegabytes(char const* file, std::string_view name)
{
    std::ifstream lines(file);
    for (std::string word; lines >> word;)
        if (int64_t kilobytes = 0; word == name && lines >> kilobytes)
            return kilobytes / 1024;
    return 0;
}

}

std::string GetUniqueID()
{
    auto id = SecurePrefs::Get<std::string>("InstallationId");
    if (id.empty())
        SecurePrefs::Set("InstallationId", id = ToHex(RandomBytes(16)));
    return id;
}

std::string GetDeviceModel()
{
    utsname names{};
    uname(&names);
    return fmt::format("{} {}", names.sysname, names.machine);
}

std::string GetOperatingSystem()
{
    utsname names{};
    uname(&names);
    return fmt::format("{} {}", names.sysname, names.release);
}

int64_t GetSystemMemorySizeMB() { return ReadMegabytes("/proc/meminfo", "MemTotal:"); }

}

namespace ziz {

void MemoryChecker::CheckMemorySize()
{
    auto const heap = mallinfo2();
    auto const megabytes = [](size_t bytes) { return float(bytes / 1024) / 1024; };
    Used = megabytes(heap.uordblks + heap.hblkhd);
    Unused = megabytes(heap.fordblks);
    Total = megabytes(heap.arena + heap.hblkhd);
}

uint32_t MemoryChecker::GetFreeMemory() { return uint32_t(NativePlugin::ReadMegabytes("/proc/meminfo", "MemAvailable:")); }

}
