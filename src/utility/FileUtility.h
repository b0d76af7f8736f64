#pragma once

#include "Common.h"

namespace Extensions::FileUtility {

/// Whether somebody else holds the file, for instance because it is being written.
bool IsFileLocked(std::string const& path);

/// SHA-256 and CRC-32 as lower-case hexadecimal digits.
std::string GetHash(std::string const& path);
std::string GetCRC(std::string const& path);

}
