// Digests, as lower-case hexadecimal digits.
#pragma once

#include "platform/Bytes.h"

namespace Extensions {

std::string ToHex(ByteView bytes);

std::string Sha256(ByteView bytes);
std::string Sha1(ByteView bytes);
std::string Md5(ByteView bytes);
std::string Crc32(ByteView bytes);

/// "0x529702": six digits that tell names apart, as a colour would.
std::string ToHexCode(std::string_view text);

}
