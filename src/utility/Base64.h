#pragma once

#include "platform/Bytes.h"

namespace Extensions::Base64 {

std::string Encode(ByteView bytes);

/// Throws for text that is not Base64; white space is skipped.
Bytes Decode(std::string_view text);

}
