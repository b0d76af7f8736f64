// The file of one record. A copy of what it held before stays beside it.
#pragma once

#include "platform/Event.h"
#include "platform/Type.h"
#include "utility/Cipher.h"
#include "utility/File.h"

namespace Modules::LocalDataFile {

/// A file name that tells nothing and is the same each time.
std::string HideName(std::string_view name, AesCryptoKey const& key);

/// False if there is no such file, or if it is damaged: then it is set aside, and the record is half filled at most.
/// `name` is for the log, as the file's own name tells nothing.
bool Read(std::string_view name, Path const& path, Type const& type, void* record, AesCryptoKey const& key);

/// False if the record can't be written, which is logged; the file stays as it was.
bool Write(std::string_view name, Path const& path, Type const& type, void const* record, AesCryptoKey const& key);

/// The first record that can't be written since the last one that could, as on a full disk.
Event<>& OnRefused();

/// Once the file is known to be good, its copy shall hold the same.
void RefreshCopy(Path const& path);

/// Where a damaged file is set aside.
Path DamagedFile(Path const& path);

void Delete(Path const& path);

}
