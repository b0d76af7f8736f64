// Rijndael with blocks of 256 bits, which AES left out. CBC with PKCS#7 padding.
#pragma once

#include "platform/Bytes.h"

namespace Extensions::Rijndael256 {

constexpr size_t BlockSize = 32;
using Block = std::array<uint8_t, BlockSize>;

/// `iv` and `key` have 32 bytes each; other lengths throw.
Bytes Encrypt(ByteView content, ByteView iv, ByteView key);

/// Throws CipherError if the padding doesn't fit.
Bytes Decrypt(ByteView ciphertext, ByteView iv, ByteView key);

}
