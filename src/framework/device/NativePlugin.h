// What the game asks of the device it runs on.
#pragma once

#include "Common.h"

namespace ziz::NativePlugin {

/// Names this installation; made at its first start.
std::string GetUniqueID();
/// The two ids that advertising uses elsewhere.
inline std::string GetADID() { return GetUniqueID(); }
inline std::string GetIDFA() { return ""; }

std::string GetDeviceModel();
std::string GetOperatingSystem();
int64_t GetSystemMemorySizeMB();
int64_t GetFreeMemoryMB();
/// What this program holds now.
int64_t GetUsedMemoryMB();

}
