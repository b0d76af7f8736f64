#include "scenes/story/StoryLauncher.h"

#include "app/TimeStop.h"
#include "app/backkey/BackKeyManager.h"
#include "app/scene/PlayStory.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/VuverorSceneArgument.h"
#include "app/sound/Sound.h"
#include "framework/assets/ExternalResources.h"
#include "framework/store/SecurePrefs.h"
#include "master/quest/Vuveror.h"
#include "platform/content/Template.h"
#include "utility/Text.h"

namespace ziz {

namespace {

constexpr std::string_view ChosenKey = "StoryLauncher.storyId";

}

Task<> StoryRow::Show(LaunchedStory const& wanted)
{
    story = wanted;
    label->SetText(fmt::format("{} : {}", story.id, story.name));
    chosen->SetActive(story.isChosen);
    co_return;
}

void StoryLauncher::Prepare(std::optional<Scenes> fromScene)
{
    stories->SetCells<StoryRow>("story/LauncherRow", [this](StoryRow& row) {
        row.panel->onClick.Subscribe(*this, [this, &row] { Choose(row.story.id, row.story.isSide); });
    });

    std::vector<std::string> kinds;
    for (auto const& [kind, name] : NamesOf(StoryQuestKind()))
        kinds.emplace_back(name);
    kinds.emplace_back("SideStory");
    categoryDropdown->SetOptions(std::move(kinds));
    categoryDropdown->onValueChanged.Subscribe(*this, [this](int) { ShowRows(); });
    filterInputField->SetPlaceholder("番号か題名");
    filterInputField->onValueChanged.Subscribe(*this, [this](std::string const&) { ShowRows(); });
    speakerInputField->SetPlaceholder("話す人");
    parameterInputField->SetPlaceholder("差し込む言葉");

    launchButton->OnClick(*this, &StoryLauncher::Play);
    back->Object().GetOrAdd<BackKeyButton>();
    back->SetActive(fromScene.has_value());
    if (fromScene)
        back->onClick.Subscribe(*this, [this, scene = *fromScene] { SceneManager::Instance().UnloadTransition(scene, Object()); });

    auto const* first = Master::StoryMaster::First(&Master::StoryRecord::questKind, StoryQuestKind::MainQuest);
    Choose(SecurePrefs::Get(ChosenKey, first ? first->id : -1), false);
}

/// Those of the category whose number or name has every word of the search.
void StoryLauncher::ShowRows()
{
    auto const words = Split(ToLower(filterInputField->GetText()), " ");
    std::vector<LaunchedStory> rows;
    auto const offer = [&](int id, std::string name, bool isOfSide) {
        if (IsMatch(fmt::to_string(id), words) || IsMatch(name, words))
            rows.push_back({id, std::move(name), isOfSide, id == storyId && isOfSide == isSide});
    };
    auto const& kinds = NamesOf(StoryQuestKind());
    int const shown = categoryDropdown->Value();
    if (shown < int(std::size(kinds)))
        for (auto const* story : Master::StoryMaster::Where(&Master::StoryRecord::questKind, StoryQuestKind(shown)))
            offer(story->id, story->name, false);
    else
        for (auto const* chapter : Master::VuverorChapterMaster::GetAllRecords())
            offer(chapter->id, chapter->chapterPrefix + " " + chapter->chapterTitle, true);
    stories->SetRows(std::move(rows));
}

void StoryLauncher::Choose(int id, bool isOfSide)
{
    storyId = id;
    isSide = isOfSide;
    if (!isSide)
        SecurePrefs::Set(ChosenKey, storyId);
    ShowDetails();
    ShowRows();
}

void StoryLauncher::ShowDetails()
{
    for (auto const& filling : {speakerInputField, parameterInputField})
        filling->SetActive(!isSide && Master::OrDefault(Master::StoryMaster::GetRecord(storyId)).isMiniAdv);
    if (isSide)
    {
        auto const& chapter = Master::OrDefault(Master::VuverorChapterMaster::GetRecord(storyId));
        titleText->SetText(chapter.chapterTitle);
        return detailText->SetText(fmt::format("{}\ntitle {}, below {}", Master::VuverorChapterMaster::GetXMLFullFileName(chapter), chapter.titleId,
                                               chapter.parentChapterId));
    }
    auto const& story = Master::OrDefault(Master::StoryMaster::GetRecord(storyId));
    titleText->SetText(story.name);
    detailText->SetText(fmt::format("{}\n[{}] {} {}\nquest {}, event {}, below {}{}", story.label, story.Description().id,
                                    story.Description().numberText, story.Description().name, story.questId, story.eventId, story.parentId,
                                    story.isMiniAdv ? ", a few words" : ""));
}

/// Also tells how long the reader would wait for each part of it.
Task<> StoryLauncher::Play()
{
    if (isSide)
        co_return PlayChapter();
    ShowDetails();
    AdventureSceneArgument argument;
    argument.fromScene = Scenes::Development_VelquinStart;
    argument.storyMasterId = storyId;
    if (speakerInputField->Object().IsActiveSelf())
    {
        auto& input = argument.advInputData.emplace();
        input.templateCharacterLabel = speakerInputField->GetText();
        input.templateParameters = {parameterInputField->GetText()};
    }
    std::optional<TimeStop> stop;
    if (stopsTime->IsOn())
        stop.emplace();
    Stopwatch const watch;
    argument.onPrepareCallback = [this, watch] { ShowTime("\nscreen", watch); };
    auto const begin = [this, watch] {
        ShowTime(", story", watch);
        ShowPicturesTime(watch).EndWith(Token()).Forget();
    };
    co_await PlayStory(std::move(argument), begin);
    Sound::StopBgm();
}

void StoryLauncher::ShowTime(std::string_view what, Stopwatch const& watch)
{
    detailText->SetText(fmt::format("{}{} {:.2f} s", detailText->GetText(), what, watch.Milliseconds() / 1000));
}

Task<> StoryLauncher::ShowPicturesTime(Stopwatch watch)
{
    co_await NextFrame();
    co_await ExternalResources::UntilShown();
    ShowTime(", pictures", watch);
}

void StoryLauncher::PlayChapter() const
{
    VuverorSceneArgument argument;
    argument.vuverorTitleID = Master::OrDefault(Master::VuverorChapterMaster::GetRecord(storyId)).titleId;
    argument.vuverorChapterID = storyId;
    SceneManager::Open(std::move(argument));
}

Task<> StoryLauncherScene::Prepare(bool isSceneBack)
{
    if (isSceneBack)
        co_return;
    if (Argument().soundSuspend)
    {
        musicBefore = Sound::PresentBgm();
        Sound::StopBgm();
    }
    LoadTemplate<StoryLauncher>("story/Launcher", Object()).Prepare(Argument().fromScene);
}

Task<> StoryLauncherScene::Leave()
{
    if (musicBefore)
        Sound::Bgm(*musicBefore);
    co_return;
}

}
