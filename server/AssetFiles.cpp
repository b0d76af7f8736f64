#include "server/AssetFiles.h"

#include "framework/assets/AssetManifest.h"
#include "utility/Hash.h"

namespace server {

AssetFiles::AssetFiles(std::filesystem::path place) : folder(std::move(place))
{
    if (auto manifest = Extensions::ReadFileIfExists(folder / Modules::AssetManifest::FileName))
        version = Extensions::Sha256(*manifest);
}

std::optional<std::filesystem::path> AssetFiles::Find(std::string const& fileName) const
{
    bool isPlain = !fileName.empty() && fileName[0] != '.' && fileName.find('/') == fileName.npos;
    if (version.empty() || !isPlain || !is_regular_file(folder / fileName))
        return std::nullopt;
    return folder / fileName;
}

}
