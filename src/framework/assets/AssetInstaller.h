// Brings content files to the device, and removes those that nobody needs any more.
#pragma once

#include "framework/assets/AssetManifest.h"
#include "framework/download/FileDownLoader.h"
#include "framework/download/FileVersions.h"

namespace Modules {

class AssetInstaller : public Managed
{
public:
    explicit AssetInstaller(std::filesystem::path folder);

    std::filesystem::path FileOf(std::string const& fileName) const { return folder / fileName; }

    void SetUrl(std::string wanted) { url = std::move(wanted); }

    /// Takes the folder's files as they are, and changes none of them.
    void SetLocalMode(bool wanted) { isLocal = wanted; }
    bool IsLocal() const { return isLocal; }

    /// Whether the file is there in the wanted version.
    bool IsCurrent(AssetInfo const& asset) const;
    /// Those that are not: looks at the files beside the frames.
    Task<std::vector<AssetInfo>> FindOutdated(std::vector<AssetInfo> assets) const;

    /// Throws what went wrong last. The old file stays until the new one is whole.
    Task<> Install(AssetInfo asset, std::function<void(float)> onProgress, CancelToken token);

    void SaveVersions() { versions.Save(); }

    /// All of them, running or waiting, end as cancelled.
    void CancelDownloads();

    /// Deletes the files of which the catalog doesn't know, but only once a day.
    Task<> Sweep(std::shared_ptr<AssetCatalog const> catalog);
    void DeleteAll();
    /// They come anew when they are needed. One that can't be deleted keeps no other from it.
    void Delete(std::vector<std::filesystem::path> const& files);

    Event<std::string> onTimeOut;   ///< the path of what didn't come in time, after each attempt, but for sounds and movies

private:
    void OnRelease() override { versions.Save(); }
    Task<> SaveSoon();

    std::filesystem::path folder;
    std::string url;
    bool isLocal = false;
    FileVersions versions;
    bool willSave = false;
    Own<Net::FileDownLoader> bundles, media, others;
};

}
