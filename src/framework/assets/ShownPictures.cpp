// Images show their pictures as soon as these have come.
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "platform/Wait.h"

namespace Modules {

bool ExternalResources::IsOutOfReach(std::string const& path) const
{
    auto const* asset = catalog->Find(path);
    return asset && !installer->IsCurrent(*asset);
}

/// The latest ones, up to 64 MB, so that those of a list are there at once when it is scrolled back.
void ExternalResources::Keep(std::shared_ptr<Sprite const> const& picture)
{
    constexpr float mostPixels = 16'000'000;
    std::erase(latestPictures, picture);
    latestPictures.push_back(picture);
    float pixels = 0;
    auto const tooOld = std::find_if(latestPictures.rbegin(), latestPictures.rend(), [&](auto const& each) {
        pixels += each->Size().x * each->Size().y;
        return pixels > mostPixels;
    });
    latestPictures.erase(latestPictures.begin(), tooOld.base());
}

Task<> ExternalResources::Show(Ref<Image> image, std::string path)
{
    constexpr double pause = 5;
    auto& awaited = Instance().awaited;
    std::erase_if(awaited, [&](auto const& each) { return !each.first || each.first == image; });
    if (path.empty())
    {
        auto const& object = image->Object();
        LogError("{} in {} is to show a picture without a name", object.name, object.Parent() ? object.Parent()->name : "nothing");
        co_return image->SetSprite(Sprite::Missing());
    }
    awaited.emplace_back(image, path);
    image->SetEnabled(false);

    auto const isWanted = [&] { return image && std::ranges::count(awaited, std::pair(image, path)) > 0; };
    auto picture = co_await LoadAsset<Sprite>(path);
    while (!picture && isWanted() && Instance().IsOutOfReach(path))
    {
        co_await RealSeconds(pause);
        picture = co_await LoadAsset<Sprite>(path);
    }
    if (picture)
        Instance().Keep(picture);
    if (!isWanted())
        co_return;
    std::erase(awaited, std::pair(image, path));
    image->SetSprite(picture ? picture : Sprite::Missing());
    image->SetEnabled(true);
}

void ExternalResources::ShowOrHide(Ref<Image> const& image, std::string path)
{
    image->SetActive(!path.empty());
    if (!path.empty())
        Show(image, std::move(path)).Forget();
}

Task<> ExternalResources::UntilShown()
{
    constexpr double longest = 1;
    double const end = GetClock().unscaledTime + longest;
    auto const isComing = [](auto const& each) { return each.first && !Instance().IsOutOfReach(each.second); };
    co_await Until([&] { return GetClock().unscaledTime >= end || std::ranges::none_of(Instance().awaited, isComing); });
}

}
