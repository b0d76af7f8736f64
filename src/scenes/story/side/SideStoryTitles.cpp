#include "scenes/story/side/SideStoryTitles.h"

#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

void ShowKeys(Ref<Image> const& icon, Text& count, int itemId)
{
    auto const key = RuntimeData::Instance()->itemData.GetItem(itemId);
    count.SetText(key ? fmt::to_string(key->amount()) : "-1");
    if (key)
        ExternalResources::Show(icon, PicturePaths::Item(itemId)).Forget();
    else
        LogWarning("Not Find KeyItem:{}", itemId);
}

void SideStoryBanner::Show(data::rt::VuverorTitleData const* story)
{
    known->SetActive(story);
    coming->SetActive(!story);
    button->SetInteractable(story);
    titleId = story ? story->master.id : 0;
    if (!story)
        return;

    auto const now = ServerClock::NetworkDate();
    int const total = int(story->chapterList.size());
    int released = 0, opened = 0;
    for (auto const& chapter : story->chapterList)
    {
        bool const isReleased = chapter.master.ReleasedTime() <= now;
        released += isReleased;
        opened += isReleased && chapter.IsOpend;
    }
    openableNumText->SetText(released == total ? "全章開放可能" : fmt::format("全{}章中{}章開放可能", total, released));
    playableNumText->SetText(opened == total ? "COMPLETE" : fmt::format("{}/{}", opened, released));
    fill->SetFillAmount(released ? float(opened) / float(released) : 0);
    ShowKeys(keysObject, *keysNumText, story->master.useItemId);
    ExternalResources::Show(backgroundImage, fmt::format("Scene/Vuveror/Texture/TitleThumbnail/{}.png", story->master.bannerImage)).Forget();
    auto const& caption = story->master.bannerSubImage;
    episodeTextImage->SetActive(!caption.empty());
    if (!caption.empty())
        ExternalResources::Show(episodeTextImage, fmt::format("Scene/Vuveror/Texture/TitleSub/{}.png", caption)).Forget();
}

void SideStoryTitles::Show()
{
    list->onNewRow = [this](SideStoryBanner& banner) {
        banner.button->onClick.Subscribe(*this, [this, &banner] { onChosen.Send(banner.TitleId()); });
    };
    auto const& stories = RuntimeData::Instance()->vuverorData;
    auto shown = stories.GetReleasedTitle();
    if (!stories.IsAllReleased())
        shown.push_back(nullptr);
    list->Show(shown);
}

}
