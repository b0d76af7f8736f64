#pragma once

#include "Common.h"

namespace Extensions::DirectoryUtility {

using Paths = std::vector<std::string>;

/// Deletes the empty directories below this one and returns them.
Paths DeleteEmpty(std::string const& directory);

struct CloneOptions
{
    std::function<bool(std::string const& path)> filter;  ///< for files; all if there is none
    bool attributes = false;  ///< new directories get the access rights of their source
    bool overwrite = false;
};

/// Copies a directory with all it contains; returns the created directories and the copied files.
Paths Clone(std::string const& source, std::string const& destination, CloneOptions const& options = {});

/// Empties a directory. A locked file stays, and so does the directory.
void Clean(std::string const& directory);

}
