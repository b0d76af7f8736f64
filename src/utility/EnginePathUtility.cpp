#include "utility/EnginePathUtility.h"

#include "utility/Hash.h"
#include "utility/PathUtility.h"

#include <pwd.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace Extensions::EnginePathUtility {

namespace {

constexpr std::string_view ProgramFolder = "qevarro";
constexpr std::string_view AssetsFolder = "Assets";

std::string HomeFolder()
{
    if (auto const* home = std::getenv("HOME"); home && *home)
        return home;
    auto const* user = getpwuid(getuid());
    return user ? user->pw_dir : fs::temp_directory_path().string();
}

/// The standard asks to ignore a relative folder.
std::string UserFolder(char const* variable, std::string_view usual)
{
    auto const* folder = std::getenv(variable);
    bool isSet = folder && *folder == '/';
    return PathUtility::Combine(isSet ? folder : PathUtility::Combine(HomeFolder(), usual), ProgramFolder);
}

/// What follows `folder` in a path that lies in it.
std::optional<std::string_view> Below(std::string_view folder, std::string_view path)
{
    while (folder.ends_with('/'))
        folder.remove_suffix(1);
    if (!path.starts_with(folder))
        return std::nullopt;
    path.remove_prefix(folder.size());
    if (!path.empty() && path[0] != '/')
        return std::nullopt;
    return path.substr(path.empty() ? 0 : 1);
}

std::string serverFolder;  ///< none for the game's own server

StorageRoots& Roots()
{
    static StorageRoots roots = StorageRoots::ForUser();
    return roots;
}

}

StorageRoots StorageRoots::ForUser()
{
    return {.data = UserFolder("XDG_DATA_HOME", ".local/share"),
            .cache = UserFolder("XDG_CACHE_HOME", ".cache"),
            .config = UserFolder("XDG_CONFIG_HOME", ".config"),
            .assets = fs::read_symlink("/proc/self/exe").parent_path() / "assets"};
}

StorageRoots StorageRoots::Below(std::string const& folder)
{
    return {.data = folder + "/data", .cache = folder + "/cache", .config = folder + "/config", .assets = ForUser().assets};
}

void SetStorageRoots(StorageRoots roots)
{
    Roots() = std::move(roots);
}

std::string const& PersistentDataPath() { return Roots().data; }
std::string const& TemporaryCachePath() { return Roots().cache; }
std::string const& ConfigPath() { return Roots().config; }
std::string const& StreamingAssetsPath() { return Roots().assets; }
std::string const& GetPrivateDataPath() { return Roots().data; }
std::string AccountsPath() { return Roots().data + serverFolder; }

void ChooseServer(std::string_view url)
{
    serverFolder = "/Servers/" + Sha256(url).substr(0, 16);
}

std::string ProfileId()
{
    return Sha256(fs::weakly_canonical(fs::absolute(PersistentDataPath())).string());
}

std::string GetStreamingAssetsPath()
{
    return "file://" + StreamingAssetsPath();
}

std::string GetLocalPath(std::string_view path, std::string_view rootDirectory)
{
    return std::string(Below(rootDirectory, path).value_or(path));
}

std::string const& DataPath()
{
    return Roots().assets;
}

std::string GetProjectFolderPath()
{
    return fs::path(DataPath()).parent_path() / "";
}

std::string GetProjectName()
{
    return fs::path(DataPath()).parent_path().filename();
}

std::string ConvertAssetPathToFullPath(std::string_view assetPath)
{
    auto path = Below(AssetsFolder, assetPath);
    if (!path)
        throw std::invalid_argument(fmt::format("This path not start Assets. {}", assetPath));
    return PathUtility::Combine(DataPath(), *path);
}

std::optional<std::string> ConvertFullPathToAssetPath(std::string_view path)
{
    auto rest = Below(DataPath(), path);
    return rest ? std::optional(PathUtility::Combine(AssetsFolder, *rest)) : std::nullopt;
}

std::optional<std::string> ConvertProjectPath(std::string_view path)
{
    auto rest = Below(AssetsFolder, path);
    if (!rest)
        rest = Below(DataPath(), path);
    return rest ? std::optional(std::string(*rest)) : std::nullopt;
}

std::string RelativePathToFullPath(std::string_view path)
{
    return PathUtility::RelativePathToFullPath(GetProjectFolderPath(), path);
}

std::string MakeRelativePath(std::string_view path)
{
    return PathUtility::FullPathToRelativePath(DataPath(), path);
}

std::string ConvertResourcesLoadPath(std::string_view assetPath)
{
    constexpr std::string_view Resources = "Resources/";
    if (auto place = assetPath.find(Resources); place != assetPath.npos)
        assetPath.remove_prefix(place + Resources.size());
    return PathUtility::GetPathWithoutExtension(assetPath);
}

std::vector<std::string> ExpnadFiles(std::string const& directory)
{
    std::vector<std::string> files, here;
    if (!fs::is_directory(directory))
        return files;
    for (auto const& entry : fs::directory_iterator(directory))
    {
        if (entry.is_directory())
            std::ranges::move(ExpnadFiles(entry.path()), std::back_inserter(files));
        else
            here.push_back(entry.path());
    }
    std::ranges::move(here, std::back_inserter(files));
    return files;
}

}
