// The AES keys that come with the program: one small file for each purpose in the packaged folder "files".
#pragma once

#include "platform/Enum.h"
#include "utility/Cipher.h"

namespace Modules::Crypto {

/// `Api` is for start data and transfer passwords of the game server, `KeyInfo` for the keys of outside services.
ENUM(KeyType, Api, MasterData, LocalData, MediaKit, FileCache, SendReport, KeyInfo, CrashReport)

namespace KeyFileManager {

/// None if there is no key file for this purpose. A damaged one throws.
std::optional<AesCryptoKey> Get(KeyType type);

/// Where the file lies in the packaged folder.
std::string GetLoadPath(KeyType type);

/// Writes a key file. Two files of the same key differ.
void Create(std::string const& filePath, std::string_view key, std::string_view iv);

/// Writes a key file with a new key for every purpose that has none yet below this packaged folder.
void CreateMissing(std::string const& assetsFolder);

}

}

namespace ziz { using namespace Modules::Crypto; }
