#include "framework/assets/AssetManifest.h"

#include "platform/Log.h"
#include "utility/Sequences.h"

namespace Modules {

bool IsMedia(std::string_view path)
{
    constexpr std::string_view endings[] = {".ogg", ".webm", ".mp4"};
    return std::ranges::any_of(endings, [&](auto ending) { return path.ends_with(ending); });
}

/// Names come from outside: one plain part, and none that the folder uses itself.
static bool IsFileName(std::string const& name)
{
    return !name.empty() && name[0] != '.' && name.find_first_of("/\\") == name.npos && name.find('\0') == name.npos
        && name != "version" && name != AssetManifest::FileName;
}

AssetCatalog::AssetCatalog(AssetManifest manifest) : versionHash(std::move(manifest.versionHash)), assets(std::move(manifest.assets))
{
    std::erase_if(assets, [](AssetInfo const& asset) {
        if (!IsFileName(asset.fileName))
            LogError("The manifest wants {} in the file \"{}\", which can't be", asset.resourcePath, asset.fileName);
        return !IsFileName(asset.fileName);
    });
    for (auto const& asset : assets)
    {
        byPath.emplace(asset.resourcePath, &asset);
        byFileName.emplace(asset.fileName, &asset);
    }
}

AssetInfo const* AssetCatalog::Find(std::string_view resourcePath) const
{
    auto found = byPath.find(resourcePath);
    return found == byPath.end() ? nullptr : found->second;
}

AssetInfo const* AssetCatalog::FindByGuid(std::string_view guid) const
{
    return FirstWith(assets, guid, &AssetInfo::guid);
}

std::vector<AssetInfo> AssetCatalog::Group(std::string_view name) const
{
    auto group = assets;
    std::erase_if(group, [&](AssetInfo const& asset) { return !name.empty() && asset.group != name; });
    return group;
}

std::vector<AssetInfo> AssetCatalog::Files(std::span<std::string_view const> groups) const
{
    std::vector<AssetInfo> files;
    for (auto const& asset : assets)
        if (byFileName.at(asset.fileName) == &asset && (groups.empty() || std::ranges::count(groups, asset.group)))
            files.push_back(asset);
    return files;
}

std::vector<AssetInfo> AssetCatalog::WithDependencies(AssetInfo const& asset) const
{
    std::vector<AssetInfo> all{asset};
    for (auto const& name : asset.dependencies)
        if (auto found = byFileName.find(name); found != byFileName.end())
            all.push_back(*found->second);
    return all;
}

}
