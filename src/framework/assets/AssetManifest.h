// The list of all content that can be downloaded. The build makes it; the game reads it.
#pragma once

#include "platform/Fields.h"

namespace Modules {

struct AssetInfo
{
    std::string guid;                       ///< by which the build knows it
    std::string resourcePath;               ///< by which the game asks for it
    std::string group;                      ///< what is downloaded together: "Contents/Common"
    std::vector<std::string> labels;        ///< by which whoever packed it marks what belongs together
    std::string fileName;                   ///< of the installed file, which several assets share if they are in one bundle
    int64_t size = 0;
    std::string hash;                       ///< the file's SHA-256
    bool isBundled = false;                 ///< packed with others, or a file as it is: sounds and movies
    std::vector<std::string> dependencies;  ///< files of bundles that this one needs

    FIELDS(AssetInfo, guid, resourcePath, group, labels, fileName, size, hash, isBundled, dependencies)
};

/// Sounds and movies, which are played from files of their own.
bool IsMedia(std::string_view path);

struct AssetManifest
{
    static constexpr std::string_view FileName = "AssetInfoManifest.package", ResourcePath = "AssetInfoManifest.asset";

    std::string versionHash;
    std::vector<AssetInfo> assets;

    FIELDS(AssetManifest, versionHash, assets)
};

/// A manifest with what is asked of it. It never changes: a new manifest makes a new catalog.
class AssetCatalog
{
public:
    /// Leaves out, and tells, what would be installed outside its folder.
    explicit AssetCatalog(AssetManifest manifest);

    std::string const& VersionHash() const { return versionHash; }

    AssetInfo const* Find(std::string_view resourcePath) const;
    AssetInfo const* FindByGuid(std::string_view guid) const;
    /// All assets if no group is named.
    std::vector<AssetInfo> Group(std::string_view name) const;

    /// One asset for each file, in the manifest's order. All groups if none is named.
    std::vector<AssetInfo> Files(std::span<std::string_view const> groups = {}) const;
    bool HasFile(std::string_view fileName) const { return byFileName.contains(fileName); }

    /// The asset, and one for each bundle that it needs.
    std::vector<AssetInfo> WithDependencies(AssetInfo const& asset) const;

private:
    std::string versionHash;
    std::vector<AssetInfo> assets;
    std::unordered_map<std::string_view, AssetInfo const*> byPath, byFileName;
};

}
