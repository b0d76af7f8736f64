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

}
