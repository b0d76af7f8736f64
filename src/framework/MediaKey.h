// What a build has enciphered its sounds and movies with, if it has.
#pragma once

#include "utility/Cipher.h"

namespace Modules::MediaKey {

/// Before the first one is opened. Without a key they are plain.
void Set(std::string_view key);

std::optional<AesCryptoKey> const& Get();

}
