#include "utility/EnginePathUtility.h"

#include "utility/PathUtility.h"

#include <pwd.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace Extensions::EnginePathUtility {

namespace {

constexpr std::string_view ProgramFolder = "qevarro";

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

}
