// The content that the game downloads, asked for by its path:
//     auto picture = co_await ExternalResources::LoadAsset<Sprite>("Contents/Items/Item_stamina_s.png");
// What comes with the program, as icons do, is found in the same way.
#pragma once

#include "framework/assets/AssetBundle.h"
#include "framework/assets/AssetInstaller.h"
#include "framework/assets/AssetKind.h"
#include "framework/assets/SharedLoads.h"
#include "platform/content/Template.h"
#include "platform/ui/Image.h"
#include "utility/Singleton.h"

#include <deque>

namespace Modules {

class ExternalResources : public Singleton<ExternalResources>
{
public:
    /// A Sprite, a Texture, a text (std::string), settings or another AssetKind. It is downloaded first if need be. None if
    /// it is missing or broken, which the log tells. Who asks for what is loaded or on its way gets the same.
    template <class T>
    static Task<AssetPointer<T>> LoadAsset(std::string path)
    {
        auto asset = co_await Instance().Load(std::move(path), readerOf<T>);
        using Value = AssetPointer<T>::element_type;
        co_return std::const_pointer_cast<Value>(std::static_pointer_cast<Value const>(asset));
    }

    /// Lets `image` show a picture as soon as it is there, and nothing until then, also while the server can't be reached.
    /// What there is not at all shows as pink squares.
    /// Of several pictures for one image the last one counts.
    static Task<> Show(Ref<Image> image, std::string path);
    /// Hides the image where there is no picture to show.
    static void ShowOrHide(Ref<Image> const& image, std::string path);
    /// Waits a moment for pictures that images are about to show. It leaves out those that must be downloaded first.
    static Task<> UntilShown();

    /// Puts all of this asset's bundle where `ContentPath` finds it, such as a stage with its models, if it doesn't come with
    /// the program. False if it can't be had.
    static Task<bool> Unpack(std::string path);

    /// A copy of a template (platform/content/Template.h), or none if `parent` ended meanwhile. `path` has no extension.
    template <class C>
    static Task<Ref<C>> LoadTemplate(std::string path, Ref<SceneObject> parent)
    {
        co_await Unpack(path + ".tree");
        co_return parent ? Ref<C>(platform::LoadTemplate<C>(path, *parent)) : Ref<C>();
    }

    /// Where a sound or a movie lies, for those who play from the file. None if it is missing.
    static Task<std::optional<std::filesystem::path>> LoadFile(std::string path);

    /// Whether there is such an asset, on this device or on the server.
    static bool ExistAsset(std::string const& path);
    /// All that can be downloaded. Empty before there is a manifest.
    AssetCatalog const& Catalog() const { return *catalog; }

    // Keeping the content up to date

    /// Where the files lie, in its folder "Contents".
    void SetInstallDirectory(std::string const& directory);
    /// Takes all from this folder, which the build made, and downloads nothing.
    void UsePackedFolder(std::filesystem::path const& folder);
    void SetUrl(std::string const& remoteUrl, std::string const& version);

    /// Learns which content there is in this version. False if that fails: the old list stays.
    Task<bool> UpdateManifest(CancelToken token = {});

    /// One asset for each file that must be downloaded. All groups if none is named.
    Task<std::vector<AssetInfo>> GetRequireUpdateAssetInfos(std::vector<std::string_view> groups = {});

    /// How the bundles are stored, if not as this game's own are.
    void SetAssetBundleFileHandler(AssetBundleFileHandler handler) { decodeBundle = handler; }

    /// Downloads what is missing of an asset. False if that fails or is cancelled.
    static Task<bool> UpdateAsset(std::string path, std::function<void(float)> onProgress = {}, CancelToken token = {});

    /// Ends all downloads, running or waiting, as failed. What is asked for later comes as usual.
    void ClearDownloadQueue() { installer->CancelDownloads(); }

    void SaveVersion() { installer->SaveVersions(); }
    void DeleteAllCache();
    /// Deletes the files of these assets, which come anew when somebody asks for them.
    void DeleteCache(std::vector<std::string> const& paths);

    /// The files of the bundles that are open, those in use and the latest, and how many hold each.
    std::vector<std::pair<std::string, int>> LoadedBundles() const;
    /// Closes the bundle of this asset as soon as nobody uses it, though more of it may be asked for soon.
    void UnloadAssetBundle(std::string const& path);
    void UnloadAllAssetBundles();

    /// Awaited before and after an asset is downloaded, and before and after it is read.
    using Hook = std::function<Task<>(std::string const& path)>;
    Hook beforeUpdate, afterUpdate, beforeLoad, afterLoad;

    Event<std::string> onUpdateAsset, onLoadAsset, onUnloadAsset;  ///< the paths; the file of each bundle if all are closed
    Event<std::string> onOpenBundle;                ///< its file
    Event<std::string> onTimeOut;                   ///< the path of what the server was too slow for, but for sounds and movies
    Event<std::string> onError;                     ///< what went wrong; the log has it too. Once until downloads succeed again
    Event<std::string> onReplaced;                  ///< the path of what the server has in another version by now; if nobody listens, that is an error

protected:
    void OnCreate() override;

private:
    using Asset = std::shared_ptr<void const>;

    struct Reader
    {
        Asset (*read)(AssetContent);
        bool isForMainThread;
    };

    template <class T>
    static constexpr Reader readerOf{[](AssetContent content) -> Asset { return AssetKind<T>::Read(std::move(content)); },
                                     requires { AssetKind<T>::isForMainThread; }};

    /// Gives the content on a worker thread.
    using Source = std::function<AssetContent()>;

    Task<Asset> Load(std::string path, Reader const& reader);
    Task<Asset> Read(std::string path, Reader const& reader);
    Task<Source> Find(std::string path);
    Task<std::optional<std::filesystem::path>> FindFile(std::string path);
    Task<std::shared_ptr<AssetBundle const>> OpenBundle(AssetInfo asset);
    Task<std::shared_ptr<AssetBundle const>> ReadBundleFile(std::string fileName);
    Task<bool> Bring(AssetInfo asset);
    Task<bool> Update(AssetInfo asset, std::function<void(float)> onProgress, CancelToken token);
    Task<> ReadManifest();
    void Keep(std::shared_ptr<Sprite const> const& picture);
    void Fail(std::string const& problem);
    /// Whether it is missing only because it could not be downloaded.
    bool IsOutOfReach(std::string const& path) const;

    Own<AssetInstaller> installer;
    std::string version;                                                ///< of the manifest
    std::shared_ptr<AssetCatalog const> catalog;                        ///< empty before there is a manifest
    SharedLoads<std::pair<Reader const*, std::string>, void> assets;
    SharedLoads<std::pair<std::string, std::string>, AssetBundle> bundles; ///< by file and hash
    AssetBundleFileHandler decodeBundle = &CustomAssetBundleFileHandler::Convert;
    std::deque<std::shared_ptr<AssetBundle const>> latestBundles;       ///< whose next assets are likely to be asked for
    std::vector<std::shared_ptr<Sprite const>> latestPictures;          ///< which a list may show again
    std::vector<std::pair<Ref<Image>, std::string>> awaited;            ///< pictures that images will show
    bool isCutOff = false;                                              ///< the last download failed
};

}

namespace ziz { using Modules::ExternalResources; }
