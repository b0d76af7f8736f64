#include "scenes/story/side/SideStoryChapters.h"

#include "api/Api.h"
#include "api/ModeApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/VuverorSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "master/shop/Shop.h"
#include "platform/Log.h"
#include "scenes/story/side/SideStoryTitles.h"
#include "scenes/story/side/UseKeyWindow.h"
#include "utility/Text.h"

namespace ziz {

namespace {

constexpr float ChildIndent = 70;
constexpr size_t UnreadTitle = 10;  ///< letters of a title that are seen, out of order, until the chapter has been read

}

Task<> SideStoryChapterCell::Show(data::rt::VuverorChapterData const* const& chapter)
{
    auto const& master = chapter->master;
    bool const isReleased = master.ReleasedTime() <= ServerClock::NetworkDate();
    panel->SetInteractable(isReleased);
    panel->rect.SetOffsets({master.parentChapterId ? ChildIndent : 0, 0}, {0, 0});
    chapterNumber->SetText(master.chapterPrefix);
    auto title = master.chapterTitle;
    if (!chapter->IsPlayed)
        title.resize(ByteOfUtf16(title, UnreadTitle));
    chapterTitle->SetActive(isReleased && chapter->IsOpend);
    chapterTitle->Show(std::move(title), !chapter->IsPlayed);
    UnReleased->SetActive(!isReleased);
    locked->SetActive(isReleased && !chapter->IsOpend);
    int const keyId = RuntimeData::Instance()->vuverorData.GetVuverorTitleData(master.titleId)->master.useItemId;
    ExternalResources::Show(key, PicturePaths::Item(keyId)).Forget();
    co_return;
}

/// The first time: a screen that is still being loaded has not woken yet.
void SideStoryChapters::PrepareCells()
{
    keys->onClick.Subscribe(*this, [] {
        SoundUtility::PlaySE(SEType::Touch);
        auto const* product = Master::ShopUtilityProductMaster::First(&Master::ShopUtilityProductRecord::productKind, UtilityPuroductKind::VuverorKey);
        Ways::Shop(ShopTabType::Utility, product ? product->id : 0, WayBack::Home);
    });
    chapters->SetCells<SideStoryChapterCell>("story/side/ChapterCell", [this](SideStoryChapterCell& cell) {
        cell.panel->onClick.Subscribe(*this, [this, &cell] {
            Choose(*Listed()[size_t(cell.Index())]);
        });
    });
}

bool SideStoryChapters::Show(int wanted, float scrolled)
{
    auto const* story = RuntimeData::Instance()->vuverorData.GetVuverorTitleData(wanted);
    SetActive(story);
    if (!story)
        return false;
    if (!std::exchange(titleId, wanted))
        PrepareCells();
    gameTitle->SetText(story->master.gameTitle);
    if (story->master.chapterSelectBG.empty())
        LogWarning("章選択の背景画像が設定されていません:StoryID->{}", titleId);
    ExternalResources::Show(background, fmt::format("Scene/Vuveror/Texture/TitleBG/{}.png", story->master.chapterSelectBG)).Forget();
    ShowRows();
    chapters->SetVerticalPosition(scrolled);
    return true;
}

void SideStoryChapters::ShowRows()
{
    chapters->SetRows(Listed());
    ShowKeys(keyIcon, *keyNumber, Story().master.useItemId);
}

data::rt::VuverorTitleData const& SideStoryChapters::Story() const { return *RuntimeData::Instance()->vuverorData.GetVuverorTitleData(titleId); }

/// What goes on from a chapter comes once that has been read, even if it is open already.
std::vector<data::rt::VuverorChapterData const*> SideStoryChapters::Listed() const
{
    auto listed = Story().GetUnlockableChapters();
    std::erase_if(listed, [this](auto const* chapter) {
        auto const* parent = Story().GetChapterDataFromID(chapter->master.parentChapterId);
        return parent && !parent->IsPlayed;
    });
    return listed;
}

/// What opens its chapters. Null if there is no such item.
std::shared_ptr<data::rt::Item> SideStoryChapters::Key() const { return RuntimeData::Instance()->itemData.GetItem(Story().master.useItemId); }

void SideStoryChapters::Choose(data::rt::VuverorChapterData const& chapter)
{
    if (!chapter.IsOpend)
        return Open(chapter).EndWith(Token()).Forget();
    SoundUtility::PlaySE(SEType::Confirm);
    VuverorSceneArgument argument;
    argument.vuverorTitleID = titleId;
    argument.vuverorChapterID = chapter.master.id;
    argument.scrollPos = chapters->VerticalPosition();
    SceneManager::Open(argument);
}

Task<> SideStoryChapters::Open(data::rt::VuverorChapterData chapter)
{
    auto const key = Key();
    int const owned = key ? key->amount() : 0, cost = chapter.master.useKeyNum;
    if (owned < cost)
    {
        std::vector<std::string> const labels{"OK"};
        co_await DialogManager::Open<GeneralPurposeWindow>("開放に必要な時空鍵を持っていません。", labels);
        co_return;
    }
    bool isAgreed = !key;  // then it costs nothing
    if (key)
        isAgreed = co_await AskForKeys(chapter, *key);
    if (!isAgreed)
        co_return;
    auto const result = co_await Api<ModeApi>().VuverorOpenChapter(chapter.master.id);
    if (!result)
        co_await DialogManager::OpenError<ConfirmWindowOk>("通信エラーが発生しました。");
    ShowRows();
}

Task<bool> SideStoryChapters::AskForKeys(data::rt::VuverorChapterData chapter, data::rt::Item const& key)
{
    UseKeyWindow::Input input;
    input.title = chapter.master.chapterPrefix + "を開く";
    input.message = fmt::format("{} を使って、{}を開放しますか？", key.MasterRow().Name(), chapter.master.chapterPrefix);
    input.itemId = key.itemId();
    input.owned = key.amount();
    input.cost = chapter.master.useKeyNum;
    auto const answer = co_await DialogManager::Open<UseKeyWindow>(input);
    co_return answer == WindowResult::Ok;
}

}
