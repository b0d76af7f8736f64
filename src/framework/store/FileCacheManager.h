// Downloaded content that may be shown again later, enciphered, until it expires or its source changes.
#pragma once

#include "platform/Bytes.h"

namespace ziz::FileCacheManager {

/// Times are milliseconds of Unix time. `updateAt` is the version of the source that the content belongs to.
void Save(ByteView content, std::string_view source, int64_t updateAt, int64_t expireAt);
bool HasCache(std::string_view source, int64_t updateAt);

/// None if there is nothing that can be read.
std::optional<Bytes> Load(std::string_view source);

/// Deletes what has expired.
void CleanExpiredFiles();

std::string CacheDirectory();

}
