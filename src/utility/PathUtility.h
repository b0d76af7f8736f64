// Paths as texts with "/" as the only separator.
#pragma once

#include "Common.h"

namespace Extensions::PathUtility {

enum class FilePathType { NotFound, File, Directory };

/// "\" becomes "/".
std::string ConvertPathSeparator(std::string_view path);

/// One "/" between the parts and none at the end; empty parts are skipped. A leading "/" of the first part stays.
std::string Combine(std::initializer_list<std::string_view> parts);

template <class... Parts>
std::string Combine(std::string_view first, std::string_view second, Parts const&... more)
{
    return Combine({first, second, std::string_view(more)...});
}

/// For every name that comes from outside: throws if `name` leads out of `root` or to `root` itself.
std::string CombineInside(std::string_view root, std::string_view name);

FilePathType GetFilePathType(std::string const& path);

/// A base without "/" at its end names a file, so its folder is what counts.
std::string FullPathToRelativePath(std::string_view basePath, std::string_view targetPath);
std::string RelativePathToFullPath(std::string_view basePath, std::string_view targetPath);

std::string GetPathWithoutExtension(std::string_view path);

}
