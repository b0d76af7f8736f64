#include "scenes/story/StoryLauncher.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/PlayStory.h"
#include "app/scene/SceneManager.h"
#include "framework/store/SecurePrefs.h"
#include "platform/content/Template.h"
#include "utility/Text.h"

namespace ziz {

namespace {

constexpr std::string_view ChosenKey = "StoryLauncher.storyId";

}

Task<> StoryRow::Show(Master::StoryRecord const* const& story)
{
    storyId = story->id;
    label->SetText(fmt::format("{} : {}", story->id, story->name));
    co_return;
}

void StoryLauncher::Prepare(std::optional<Scenes> fromScene)
{
    stories->SetCells<StoryRow>("story/LauncherRow", [this](StoryRow& row) {
        row.panel->onClick.Subscribe(*this, [this, &row] { Choose(row.storyId); });
    });
    std::vector<std::string> kinds;
    for (auto const& [kind, name] : NamesOf(StoryQuestKind()))
        kinds.emplace_back(name);
    categoryDropdown->SetOptions(std::move(kinds));
    categoryDropdown->onValueChanged.Subscribe(*this, [this](int) { ShowRows(); });
    filterInputField->SetPlaceholder("番号か題名");
    filterInputField->onValueChanged.Subscribe(*this, [this](std::string const&) { ShowRows(); });
    launchButton->onClick.Subscribe(*this, [this] { Play(); });
    back->Object().GetOrAdd<BackKeyButton>();
    back->SetActive(fromScene.has_value());
    if (fromScene)
        back->onClick.Subscribe(*this, [this, scene = *fromScene] { SceneManager::Instance().UnloadTransition(scene, Object()); });
    ShowRows();
    Choose(SecurePrefs::Get(ChosenKey, 1));
}

/// Those of the category whose number or name has every word of the search.
void StoryLauncher::ShowRows()
{
    auto const words = Split(ToLower(filterInputField->GetText()), " ");
    auto const kind = StoryQuestKind(categoryDropdown->Value());
    stories->SetRows(Master::StoryMaster::Where([&](auto const& story) {
        return story.questKind == kind && (IsMatch(fmt::to_string(story.id), words) || IsMatch(story.name, words));
    }));
}

void StoryLauncher::Choose(int wanted)
{
    storyId = wanted;
    SecurePrefs::Set(ChosenKey, storyId);
    auto const& story = Master::OrDefault(Master::StoryMaster::GetRecord(storyId));
    titleText->SetText(story.name);
    detailText->SetText(fmt::format("{}\n{} {}\nquest {}, event {}{}", story.label, story.Description().numberText, story.Description().name,
                                    story.questId, story.eventId, story.isMiniAdv ? ", a few words" : ""));
}

void StoryLauncher::Play() const
{
    AdventureSceneArgument argument;
    argument.fromScene = Scenes::Development_VelquinStart;
    argument.storyMasterId = storyId;
    PlayStory(std::move(argument)).Forget();
}

Task<> StoryLauncherScene::Prepare(bool isSceneBack)
{
    if (isSceneBack)
        co_return;
    LoadTemplate<StoryLauncher>("story/Launcher", Object()).Prepare(Argument().fromScene);
}

}
