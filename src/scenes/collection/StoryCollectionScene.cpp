#include "scenes/collection/StoryCollectionScene.h"

#include "app/scene/PlayStory.h"
#include "app/scene/Ways.h"
#include "app/sound/Sound.h"
#include "framework/assets/ExternalResources.h"
#include "master/event/Event.h"
#include "master/quest/QuestStage.h"
#include "platform/content/Template.h"

namespace ziz {

CONTENT_COMPONENT(StoryShelfRow)
CONTENT_COMPONENT(ToldStoryRow)
CONTENT_COMPONENT(StoryCollection)

using data::rt::StoryGroup;

namespace {

/// Of those without a story nothing is seen.
void Fill(std::vector<StoryShelf>& shelves, std::vector<StoryGroup> const& told)
{
    for (auto& shelf : shelves)
        std::ranges::copy_if(told, std::back_inserter(shelf.groups), [&](StoryGroup const& group) { return group.source == shelf.id; });
    std::erase_if(shelves, [](StoryShelf const& shelf) { return shelf.groups.empty(); });
}

std::vector<StoryShelf> Chapters()
{
    std::vector<StoryShelf> shelves;
    for (auto const* chapter : Master::QuestChapterMaster::GetAllRecords())
        shelves.push_back({.id = chapter->id, .banner = fmt::format("Scene/Quest/Chapter/{}.png", chapter->banner)});
    Fill(shelves, data::rt::MainStoryGroups());
    return shelves;
}

/// An event may have a picture of its own for them.
std::string BannerOf(Master::StoryEventRecord const& stories)
{
    auto const& event = Master::OrDefault(Master::EventMaster::GetById(stories.id));
    auto const& own = Master::OrDefault(Master::EventIllustSetMaster::GetById(event.illustSetId)).storyBanner;
    return own.empty() ? fmt::format("Assets/ProjectQevarro/UI/Eventbanner/EventBanner_S/{}.png", stories.banner) : own;
}

/// The latest first.
std::vector<StoryShelf> Events()
{
    std::vector<StoryShelf> shelves;
    for (auto const* event : Master::StoryEventMaster::GetAllRecords())
        shelves.push_back({.id = event->id, .banner = BannerOf(*event)});
    Fill(shelves, data::rt::EventStoryGroups());
    std::ranges::stable_sort(shelves, std::greater(), [](StoryShelf const& shelf) {
        return std::pair(Master::OrDefault(Master::EventMaster::GetById(shelf.id)).startDate, shelf.id);
    });
    return shelves;
}

}

void StoryShelfRow::Show(StoryShelf const& shelf)
{
    id = shelf.id;
    ExternalResources::ShowOrHide(banner, shelf.banner);
}

void ToldStoryRow::OnWake()
{
    readButton->onClick.Subscribe(*this, [this] { onRead.Send(shown); });
}

void ToldStoryRow::Show(StoryGroup const& group)
{
    shown = group;
    auto const& description = group.First().Description();
    number->SetText(description.numberText);
    title->SetText(group.First().name);
    summary->SetText(description.overview);
}

void StoryCollection::Open(DictionaryStoryScreen first, int eventId)
{
    chapterDoor->onClick.Subscribe(*this, [this] { OpenChapters(); });
    eventDoor->onClick.Subscribe(*this, [this] { OpenEvents(); });
    events->onNewRow = [this](StoryShelfRow& row) {
        row.Object().Get<Button>()->onClick.Subscribe(*this, [this, &row] { OpenEvent(row.Id()); });
    };
    shelves->onNewRow = [this](StoryShelfRow& row) {
        row.Object().Get<Button>()->onClick.Subscribe(*this, [this, &row] { ChooseShelf(row.Id()); });
    };
    stories->onNewRow = [this](ToldStoryRow& row) {
        row.onRead.Subscribe(*this, [this](StoryGroup const& group) {
            if (reading.IsDone())
                (reading = Read(group)).EndWith(Token());
        });
    };
    switch (first)
    {
    case DictionaryStoryScreen::StoryTop: ShowDoors(); break;
    case DictionaryStoryScreen::EventList: OpenEvents(); break;
    case DictionaryStoryScreen::EventStoryList: OpenEvent(eventId); break;
    }
    header->onBack.Subscribe(*this, [this, eventId, entrance = place] {
        if (place != entrance)
            place == Place::OneEvent ? OpenEvents() : ShowDoors();
        else if (place == Place::Doors)
            Ways::Back(Object());
        else
            Ways::Event(eventId, false);
    });
}

void StoryCollection::Enter(Place wanted)
{
    struct Heading
    {
        std::string_view title;
        int helpId;
    };
    static constexpr Heading headings[] = {{"物語", 144}, {"メインの物語", 145}, {"イベントの物語", 146}, {"イベントの物語", 146}};
    place = wanted;
    header->helpId = headings[size_t(place)].helpId;
    header->SetTitle(std::string(headings[size_t(place)].title));
    doors->SetActive(place == Place::Doors);
    eventList->SetActive(place == Place::Events);
    archive->SetActive(place == Place::Chapters || place == Place::OneEvent);
    nothing->SetActive(false);
}

void StoryCollection::ShowDoors()
{
    Enter(Place::Doors);
    eventDoor->SetActive(!Master::StoryEventMaster::GetAllRecords().empty());
}

void StoryCollection::OpenChapters()
{
    Enter(Place::Chapters);
    ShowShelves(Chapters(), lastChapter);
}

void StoryCollection::OpenEvents()
{
    Enter(Place::Events);
    auto const found = Events();
    nothing->SetActive(found.empty());
    events->Show(found);
}

void StoryCollection::OpenEvent(int id)
{
    Enter(Place::OneEvent);
    auto found = Events();
    std::erase_if(found, [id](StoryShelf const& event) { return event.id != id; });
    ShowShelves(std::move(found), id);
}

void StoryCollection::ShowShelves(std::vector<StoryShelf> wanted, int first)
{
    filled = std::move(wanted);
    shelves->Show(filled);
    chapters->SetVerticalPosition(1);
    bool const isThere = std::ranges::count(filled, first, &StoryShelf::id) > 0;
    ChooseShelf(isThere || filled.empty() ? first : filled.front().id);
}

void StoryCollection::ChooseShelf(int id)
{
    if (place == Place::Chapters)
        lastChapter = id;
    for (auto const& row : shelves->Rows())
        row->SetChosen(row->Id() == id);
    auto const shelf = std::ranges::find(filled, id, &StoryShelf::id);
    stories->Show(shelf == filled.end() ? std::vector<StoryGroup>() : shelf->groups);
    told->SetVerticalPosition(1);
}

/// One after the other, over this screen, whose music comes back after them.
Task<> StoryCollection::Read(StoryGroup group)
{
    auto const below = Sound::PresentBgm();
    for (auto const* story : group.stories)
    {
        AdventureSceneArgument argument;
        argument.storyMasterId = story->id;
        argument.finishAdventureCallback = [music = story->bgmId](Adventure::ResultCode code) {
            if (music > 0 && code == Adventure::ResultCode::Start)
                Sound::Bgm(music);
            else if (music > 0 && code != Adventure::ResultCode::Pause)
                Sound::StopBgm();
        };
        co_await PlayStory(std::move(argument));
    }
    if (below)
        Sound::Bgm(*below);
}

Task<> StoryCollectionScene::Prepare(bool)
{
    LoadTemplate<StoryCollection>("collection/Stories", Object()).Open(Argument().initialScreen, Argument().eventId);
    co_return;
}

}
