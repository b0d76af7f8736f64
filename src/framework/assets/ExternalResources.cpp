#include "framework/assets/ExternalResources.h"

#include "utility/File.h"
#include "utility/PathUtility.h"

namespace Modules {

/// Throws if the path leads out of the content.
static std::filesystem::path FileOf(std::string const& path)
{
    PathUtility::CombineInside("content", path);
    return ContentPath(path);
}

bool ExternalResources::ExistAsset(std::string const& path)
{
    return exists(FileOf(path));
}

Task<std::optional<std::filesystem::path>> ExternalResources::LoadFile(std::string path)
{
    if (ExistAsset(path))
        co_return FileOf(path);
    WarnOnce(fmt::format("There is no {}", path));
    co_return std::nullopt;
}

Task<ExternalResources::Asset> ExternalResources::Load(std::string path, Reader const& reader)
{
    auto& shared = assets[{&reader, path}];
    if (auto loaded = shared.asset.lock())
        co_return loaded;

    auto loading = shared.loading ? shared.loading : Read(std::move(path), reader);
    if (!loading.IsDone())
        shared.loading = loading;
    auto loaded = co_await loading;
    shared = {.asset = loaded};
    co_return loaded;
}

Task<ExternalResources::Asset> ExternalResources::Read(std::string path, Reader const& reader)
{
    try
    {
        auto file = co_await LoadFile(path);
        if (!file)
            co_return nullptr;
        auto read = [=, &reader] { return reader.read({path, ReadFile(*file)}); };
        if (reader.isForMainThread)
            co_return read();
        co_return co_await OnWorker(read);
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (std::exception const& error)
    {
        LogError("{} can't be loaded: {}", path, error.what());
        co_return nullptr;
    }
}

Task<> ExternalResources::Show(Ref<Image> image, std::string path)
{
    auto& awaited = Instance().awaited;
    std::erase_if(awaited, [&](auto const& each) { return !each.first || each.first == image; });
    awaited.emplace_back(image, path);
    image->SetEnabled(false);

    auto picture = co_await LoadAsset<Sprite>(path);
    auto wanted = std::ranges::find(awaited, std::pair(image, path));
    if (!image || wanted == awaited.end())
        co_return;
    awaited.erase(wanted);
    image->SetSprite(picture ? picture : Sprite::Missing());
    image->SetEnabled(true);
}

}
