// The content that devices download, as `assetpack` made it.
#pragma once

#include "utility/File.h"

namespace server {

class AssetFiles
{
public:
    /// Without a folder there are no files.
    explicit AssetFiles(std::filesystem::path folder);

    /// Changes with any file; empty without files.
    std::string const& Version() const { return version; }

    /// None for a name of which the folder has no file.
    std::optional<std::filesystem::path> Find(std::string const& fileName) const;

private:
    std::filesystem::path const folder;
    std::string version;
};

}
