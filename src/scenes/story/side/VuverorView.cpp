#include "scenes/story/side/VuverorView.h"

#include "api/Api.h"
#include "api/ModeApi.h"
#include "app/backkey/BackKeyManager.h"
#include "app/cover/LoadingIcon.h"
#include "app/scene/SceneManager.h"
#include "app/scene/UntilCalm.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/local/UserUIData.h"
#include "data/local/UserVuverorData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "framework/application/ApplicationEvents.h"
#include "framework/assets/ExternalResources.h"
#include "framework/device/NativePlugin.h"
#include "framework/device/StayAwake.h"
#include "framework/store/LocalDataModel.h"
#include "platform/content/Tween.h"
#include "scenes/story/side/SideStoryView.h"

namespace ziz {

using LocalData::UserVuverorData;

void VuverorView::OnWake()
{
    back->Object().GetOrAdd<BackKeyButton>();
    back->onClick.Subscribe(*this, [this] { ReturnToQuestTop(); });
    btnStart->onClick.Subscribe(*this, [this] { AskToBegin().EndWith(Token()).Forget(); });
    btnContinue->onClick.Subscribe(*this, [this] {
        Read(LocalDataModel::Get<UserVuverorData>()->GetSerializeSaveData(opened.vuverorChapterID)).Forget();
    });
}

void VuverorView::Prepare(VuverorSceneArgument const& argument)
{
    opened = argument;
    auto const* title = RuntimeData::Instance()->vuverorData.GetVuverorTitleData(opened.vuverorTitleID);
    auto const* found = title ? title->GetChapterDataFromID(opened.vuverorChapterID) : nullptr;
    btnStart->SetInteractable(found);
    btnContinue->SetInteractable(found);
    if (!found)
    {
        LogError("{} is not found {}", title ? "ChapterId" : "TitleId", title ? opened.vuverorChapterID : opened.vuverorTitleID);
        return;
    }

    chapter.emplace(*found);
    path = fmt::format("Scene/Vuveror/Packs/{}{}.txt", title->master.xmlHead, chapter->master.xmlFileName);
    gameTitle->SetText(title->master.gameTitle);
    btnStart->Object().GetInChildren<Text>(true)->SetText(chapter->master.chapterPrefix);
    ShowSuspended();
    ExternalResources::Show(background, fmt::format("Scene/Vuveror/Texture/TitleBG/{}.png", title->master.titleBG)).Forget();
    Fetch().EndWith(Token()).Forget();
}

void VuverorView::ShowSuspended()
{
    bool const isSuspended = !LocalDataModel::Get<UserVuverorData>()->GetSerializeSaveData(opened.vuverorChapterID).empty();
    btnContinue->SetInteractable(isSuspended);
    hint->SetActive(isSuspended);
}

/// Asks before the first download of its text. Without that there is nothing to do here.
Task<> VuverorView::Fetch()
{
    if (!ExternalResources::ExistAsset(path))
    {
        co_await UntilCalm();
        co_await DialogManager::OpenError<ConfirmWindowOk>("データのダウンロードに失敗しました。\n復旧まで今しばらくお待ちください。");
        co_return ReturnToQuestTop();
    }
    std::vector<std::string_view> const group{"Scene/Vuveror"};
    auto missing = co_await ExternalResources::Instance().GetRequireUpdateAssetInfos(group);
    auto text = std::ranges::find(missing, path, &Modules::AssetInfo::resourcePath);
    if (text == missing.end())
        co_return;
    co_await UntilCalm();
    bool const isWanted = co_await WindowUtility::ConfirmDownload("プレイ開始にあたり、データを追加で\nダウンロードする必要があります。", text->size);
    if (!isWanted)
        co_return ReturnToQuestTop();

    bool isReplaced = false;
    auto const replaced = ExternalResources::Instance().onReplaced.Subscribe([&isReplaced](std::string const&) { isReplaced = true; });
    co_await Download();
    if (!isReplaced)
        co_return;  // what else fails is told as always, and leads to the title
    co_await DialogManager::OpenError<ConfirmWindowOk>("Vuverorのデータが更新されました。\n再起動します。");
    SystemModel::ForceTransitionToTitle();
}

Task<> VuverorView::Download()
{
    BackKeyBlock block;
    Modules::StayAwake const awake;
    updateViewObject->SetActive(true);
    ShowProgress(0);
    auto show = [this](float share) { ShowProgress(share); };
    co_await ExternalResources::UpdateAsset(path, show);
    updateViewObject->SetActive(false);
}

void VuverorView::ShowProgress(float share)
{
    progressView->Find("fill")->Get<Image>()->SetFillAmount(share);
    percent->SetText(fmt::format("{:.1f}%", share * 100));
}

Task<> VuverorView::AskToBegin()
{
    if (btnContinue->IsInteractable())
    {
        auto answer = co_await DialogManager::Open<ConfirmWindow>("現在の中断地点のセーブデータが失われますが、よろしいですか？");
        if (answer != WindowResult::Ok)
            co_return;
    }
    Read("").Forget();
}

/// Of the chapter's own screen nothing is seen behind its story.
Task<> VuverorView::Darken()
{
    constexpr float seconds = 0.5f;
    BackKeyBlock const block;
    LoadingIconScope const icon;
    dark->SetAlpha(0);
    dark->SetActive(true);
    co_await FadeTo(dark->Object(), 1, seconds);
}

/// Ends it while the reader's place can still be kept, whatever he looks at.
static Task<> EndWithoutMemory(SideStoryView& story)
{
    constexpr uint32_t least = 21;  // megabytes
    uint32_t left = least;
    while (left >= least)
    {
        co_await Modules::ApplicationEventHandler::Instance().onLowMemory.Next();
        ExternalResources::Instance().UnloadAllAssetBundles();
        left = MemoryChecker::GetFreeMemory();
        LogWarning("A side story has {} MB of memory left.", left);
    }
    co_await DialogManager::OpenError<ConfirmWindowOk>("メモリ不足のため終了します。");
    story.Skip();
}

/// The player's place is kept on the device before the server hears of it.
Task<> VuverorView::Read(std::string bookmark)
{
    if (std::exchange(isReading, true))
        co_return;
    co_await Darken();
    auto script = co_await ExternalResources::LoadAsset<Modules::Story::Script>(path);
    if (!IsAlive())
        co_return;
    if (!script)
    {
        isReading = false;
        dark->SetActive(false);
        co_return;
    }

    Modules::Story::Player player(script);
    player.parameters["PlayerName"] = RuntimeData::Instance()->userStatus->playerName;
    if (!bookmark.empty())
        player.Continue(bookmark);
    auto const music = Sound::PresentBgm();
    Sound::StopBgm();
    auto& story = LoadTemplate<SideStoryView>("story/side/Play", Object());
    EndWithoutMemory(story).EndWith(story.Token()).Forget();
    co_await story.Read(player);
    bool const isLeft = story.IsSkipped();
    if (!isLeft)
        co_await story.ShowEnd(chapter->master.chapterPrefix, chapter->master.chapterTitle);
    music ? void(Sound::Bgm(*music)) : Sound::StopBgm();
    if (isLeft)
        co_await Suspend(player);
    else
        co_await Finish();
    story.Object().Destroy();
    dark->SetActive(false);
    isReading = false;
}

Task<> VuverorView::Finish()
{
    auto saved = LocalDataModel::Get<UserVuverorData>();
    saved->Remove(opened.vuverorChapterID);
    saved->Save();
    auto result = co_await Api<ModeApi>().VuverorFinishChapter(opened.vuverorChapterID);
    if (!result)
        co_await DialogManager::OpenError<ConfirmWindowOk>("通信エラーが発生しました。");
    ReturnToQuestTop();
}

Task<> VuverorView::Suspend(Modules::Story::Player const& player)
{
    auto saved = LocalDataModel::Get<UserVuverorData>();
    saved->Add(opened.vuverorChapterID, player.Bookmark());
    saved->Save();
    ShowSuspended();
    auto result = co_await Api<ModeApi>().VuverorPauseChapter(opened.vuverorChapterID, player.Present().line);
    if (!result)
        co_await DialogManager::OpenError<ConfirmWindowOk>("通信エラーが発生しました。");
}

void VuverorView::ReturnToQuestTop()
{
    auto shown = LocalDataModel::Get<LocalData::UserUIData>();
    shown->questDisplayMode = QuestType::RavozudUelected;
    shown->Save();
    QuestTopSceneArgument argument;
    argument.scrollPos = opened.scrollPos;
    argument.vuverorTitleID = opened.vuverorTitleID;
    SceneManager::Open(argument);
}

}
