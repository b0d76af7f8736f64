// Where the program keeps its files. The roots are set at start, before anything reads them.
#pragma once

#include "Common.h"

namespace Extensions::EnginePathUtility {

struct StorageRoots
{
    std::string data;      ///< what must survive: records, downloaded content
    std::string cache;     ///< what may be deleted at any time
    std::string config;    ///< preferences
    std::string assets;    ///< the read-only files that come with the program

    /// The user's XDG folders, and "assets" beside the program.
    static StorageRoots ForUser();

    /// Everything that is written goes below one folder: for tests and play scripts.
    static StorageRoots Below(std::string const& folder);
};

void SetStorageRoots(StorageRoots roots);

std::string const& PersistentDataPath();
std::string const& TemporaryCachePath();
std::string const& ConfigPath();
std::string const& StreamingAssetsPath();

/// Where other programs can't read on devices that keep programs apart.
std::string const& GetPrivateDataPath();

/// There, the accounts of the chosen game server: they are worth nothing to another one.
std::string AccountsPath();
void ChooseServer(std::string_view url);

/// Names this profile where all of the user's programs name something. It is the same at each start, for as long as the profile stays where it is.
std::string ProfileId();

/// The packaged files as a URL.
std::string GetStreamingAssetsPath();

/// The path below `rootDirectory`; a path elsewhere is returned as it is.
std::string GetLocalPath(std::string_view path, std::string_view rootDirectory);

/// Asset paths begin with "Assets" and name what lies in the data folder, which the project folder holds.
std::string const& DataPath();
std::string GetProjectFolderPath();
std::string GetProjectName();
std::string ConvertAssetPathToFullPath(std::string_view assetPath);
std::optional<std::string> ConvertFullPathToAssetPath(std::string_view path);
/// Below the data folder, from either kind of path.
std::optional<std::string> ConvertProjectPath(std::string_view path);
/// To and from a path relative to the project folder.
std::string RelativePathToFullPath(std::string_view path);
std::string MakeRelativePath(std::string_view path);

/// "Assets/UI/Resources/Icons/star.png" is loaded as "Icons/star".
std::string ConvertResourcesLoadPath(std::string_view assetPath);

/// All files below a directory, those of its sub-directories first.
std::vector<std::string> ExpnadFiles(std::string const& directory);

}
