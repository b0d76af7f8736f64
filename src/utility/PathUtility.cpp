#include "utility/PathUtility.h"

namespace fs = std::filesystem;

namespace Extensions::PathUtility {

std::string ConvertPathSeparator(std::string_view path)
{
    std::string converted(path);
    std::ranges::replace(converted, '\\', '/');
    return converted;
}

std::string Combine(std::initializer_list<std::string_view> parts)
{
    std::string joined;
    for (auto part : parts)
    {
        if (part.empty())
            continue;

        auto piece = ConvertPathSeparator(part);
        if (!joined.empty())
        {
            piece.erase(0, piece.find_first_not_of('/'));
            if (!joined.ends_with('/'))
                joined += '/';
        }
        joined += piece;

        while (joined.size() > 1 && joined.ends_with('/'))
            joined.pop_back();
    }
    return joined;
}

std::string CombineInside(std::string_view root, std::string_view name)
{
    bool namesSomething = false;
    for (auto const& part : fs::path(ConvertPathSeparator(name)).relative_path())
    {
        if (part == ".." || part.native().find('\0') != std::string::npos)
            throw std::invalid_argument(fmt::format("the name \"{}\" leads out of its folder", name));
        namesSomething |= !part.empty() && part != ".";
    }
    if (!namesSomething)
        throw std::invalid_argument(fmt::format("\"{}\" is no file name", name));
    return Combine(root, name);
}

FilePathType GetFilePathType(std::string const& path)
{
    std::error_code none;
    auto status = fs::status(path, none);
    if (!fs::exists(status))
        return FilePathType::NotFound;
    return fs::is_directory(status) ? FilePathType::Directory : FilePathType::File;
}

std::string FullPathToRelativePath(std::string_view basePath, std::string_view targetPath)
{
    fs::path base = ConvertPathSeparator(basePath);
    return fs::path(ConvertPathSeparator(targetPath)).lexically_relative(base.parent_path());
}

std::string RelativePathToFullPath(std::string_view basePath, std::string_view targetPath)
{
    return (fs::absolute(ConvertPathSeparator(basePath)) / ConvertPathSeparator(targetPath)).lexically_normal();
}

std::string GetPathWithoutExtension(std::string_view path)
{
    auto dot = path.rfind('.');
    auto slash = path.find_last_of("/\\");
    bool inFileName = dot != path.npos && (slash == path.npos || dot > slash);
    return std::string(path.substr(0, inFileName ? dot : path.size()));
}

}
