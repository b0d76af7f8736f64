// The content that the game downloads, asked for by its path:
//     auto picture = co_await ExternalResources::LoadAsset<Sprite>("Contents/Items/Item_stamina_s.png");
#pragma once

#include "framework/assets/AssetKind.h"
#include "platform/content/Template.h"
#include "platform/ui/Image.h"
#include "utility/Singleton.h"

namespace Modules {

class ExternalResources : public Singleton<ExternalResources>
{
public:
    /// A Sprite, a Texture, a text (std::string), settings or another AssetKind. None if it is missing or broken, which
    /// the log tells once. Who asks for what is loaded or on its way gets the same; it goes with the last who holds it.
    template <class T>
    static Task<AssetPointer<T>> LoadAsset(std::string path)
    {
        auto asset = co_await Instance().Load(std::move(path), readerOf<T>);
        using Value = AssetPointer<T>::element_type;
        co_return std::const_pointer_cast<Value>(std::static_pointer_cast<Value const>(asset));
    }

    /// Lets `image` show a picture as soon as it is there, and nothing until then. What is missing shows as pink squares.
    /// Of several pictures for one image the last one counts.
    static Task<> Show(Ref<Image> image, std::string path);

    /// A copy of a template (platform/content/Template.h), or none if `parent` ended meanwhile. `path` has no extension.
    template <class C>
    static Task<Ref<C>> LoadTemplate(std::string path, Ref<SceneObject> parent)
    {
        co_await LoadFile(path + ".tree");
        co_return parent ? Ref<C>(platform::LoadTemplate<C>(path, *parent)) : Ref<C>();
    }

    /// Where a sound or a movie lies, for those who play from the file. None if it is missing.
    static Task<std::optional<std::filesystem::path>> LoadFile(std::string path);

    /// Whether there is such an asset, on this device or on the server.
    static bool ExistAsset(std::string const& path);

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

    struct Shared
    {
        std::weak_ptr<void const> asset;
        Task<Asset> loading;
    };

    Task<Asset> Load(std::string path, Reader const& reader);
    Task<Asset> Read(std::string path, Reader const& reader);

    std::map<std::pair<Reader const*, std::string>, Shared> assets;
    std::vector<std::pair<Ref<Image>, std::string>> awaited;    ///< pictures that images will show
};

}

namespace ziz { using Modules::ExternalResources; }
