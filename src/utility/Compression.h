// Deflate is the bare stream; GZip adds the header and checksum of a .gz file.
#pragma once

#include "platform/Bytes.h"

namespace Extensions {

/// Nothing that the game packs comes near it.
constexpr size_t LargestContent = 256 * 1024 * 1024;

namespace Deflate {

Bytes Compress(ByteView content);

/// Throws if the data is damaged or incomplete, or if more than `maxSize` bytes come of it.
Bytes Decompress(ByteView data, size_t maxSize = LargestContent);

}

namespace GZip {

Bytes Compress(ByteView content);

/// Nothing gives nothing.
Bytes Decompress(ByteView data);

}

}
