// Room for downloaded content.
#pragma once

#include "Common.h"

namespace ziz::Storage {

/// In bytes, measured anew each time.
int64_t GetFreeDiskSpace();

inline bool CheckFreeSpace(int64_t size) { return size < GetFreeDiskSpace(); }

}
