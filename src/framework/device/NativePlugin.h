// What the game asks of the device it runs on.
#pragma once

#include "Common.h"

namespace ziz::NativePlugin {

/// Names this installation; made at its first start.
std::string GetUniqueID();
/// The two ids that advertising uses elsewhere.
inline std::string GetADID() { return GetUniqueID(); }
inline std::string GetIDFA() { return ""; }
inline std::string GetUUID() { return ""; }

std::string GetDeviceModel();
std::string GetOperatingSystem();
int64_t GetSystemMemorySizeMB();

}

namespace ziz {

/// What the program had of the device's memory when it was checked last, in megabytes.
struct MemoryChecker
{
    float Used = 0;
    float Unused = 0;  ///< kept for what comes next
    float Total = 0;

    void CheckMemorySize();

    static uint32_t GetFreeMemory();
    /// Nothing limits a program here, and no device tells what others use.
    static int GetLimitMemorySize() { return 0; }
    static uint32_t GetDeviceUsedMemory() { return 0; }
};

}
