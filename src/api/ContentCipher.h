// Requests and replies of a session are enciphered with its refresh token.
#pragma once

#include "utility/Compression.h"

namespace ziz::ContentCipher {

/// Base64 of a new salt and the enciphered, deflated text.
std::string Encrypt(std::string_view json, std::string_view password);

/// Throws for content that was not enciphered with this password, and for a text longer than `maxSize`.
std::string Decrypt(std::string_view content, std::string_view password, size_t maxSize = Extensions::LargestContent);

}
