#include "scenes/quest/QuestTopScene.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "data/local/UserUIData.h"
#include "data/quest/HiveData.h"
#include "data/quest/SideQuests.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "framework/store/LocalDataModel.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "scenes/quest/Sortie.h"

namespace ziz {

CONTENT_COMPONENT(ChapterBanner)
CONTENT_COMPONENT(QuestTab)
CONTENT_COMPONENT(SideQuestRow)

using data::rt::Difficulty;

namespace {

/// Each with its quest.
auto StagesOf(auto const& quests)
{
    using Quest = std::ranges::range_value_t<decltype(quests)>;
    using Stage = std::remove_reference_t<decltype(*std::declval<Quest const&>().stages.front())>;
    std::vector<std::pair<Quest const*, Stage const*>> stages;
    for (auto const& quest : quests)
        for (auto const& stage : quest.stages)
            stages.emplace_back(&quest, stage.get());
    return stages;
}

void OpenChapter(int chapterId)
{
    StageSelectSceneArgument argument;
    argument.chapterId = chapterId;
    SceneManager::Open(std::move(argument));
}

}

void ChapterBanner::Show(data::rt::QuestChapter const& chapter, data::rt::StageList<data::rt::QuestStage> const& stages)
{
    chapterId = chapter.chapterId();
    auto const stars = [&](Difficulty difficulty) {
        int won = 0, all = 0;
        for (auto const& stage : stages)
            if (stage->master.chapterId == chapterId && stage->master.difficulty == int(difficulty))
            {
                won += int(std::ranges::count(stage->evaluations(), true));
                all += 3;
            }
        return fmt::format("{}/{}", won, all);
    };
    bool const isOpen = std::ranges::any_of(stages, [&](auto const& stage) { return stage->master.chapterId == chapterId && stage->isOpen(); });

    title->SetText(fmt::format("第{}章　{}", chapter.master.chapterNumber, chapter.master.title));
    normalText->SetText(stars(Difficulty::Normal));
    hardText->SetText(stars(Difficulty::Hard));
    complete->SetActive(chapter.cleared());
    closed->SetActive(!isOpen);
    button->SetInteractable(isOpen);
    ExternalResources::Show(banner, fmt::format("Scene/Quest/Chapter/{}.png", chapter.master.banner)).Forget();
}

void SideQuestRow::Show(std::string const& picture, std::string const& name, std::string const& cost, std::string const& left, bool isOpen)
{
    title->SetText(name);
    price->SetText(cost);
    rest->SetText(left);
    button->SetInteractable(isOpen);
    ExternalResources::Show(banner, picture).Forget();
}

void QuestTopView::Show(QuestTopSceneArgument const& argument)
{
    header->onBack.Subscribe(*this, [this] { GoBack(); });
    ShowMain();
    ShowMaterials();
    ShowTickets();
    towers->onNewRow = [this](SideQuestRow& row) {
        row.button->onClick.Subscribe(*this, [this, &row] { PlayTowerFloor(row.stageId).EndWith(Token()).Forget(); });
    };
    ShowSideStories();
    for (auto const& tab : tabs)
        tab->toggle->onValueChanged.Subscribe(*this, [this, quest = tab->quest](bool isOn) {
            if (isOn)
                OpenTab(quest);
        });

    auto const last = LocalDataModel::Get<LocalData::UserUIData>()->questDisplayMode;
    OpenTab(argument.firstOpenTab == QuestType::None ? last : argument.firstOpenTab);
    if (argument.vuverorTitleID > 0)
    {
        OpenTab(QuestType::RavozudUelected);
        OpenSideStory(argument.vuverorTitleID, argument.scrollPos);
    }
}

void QuestTopView::ShowMain()
{
    nextButton->onClick.Subscribe(*this, [] { OpenChapter(0); });
    chapters->onNewRow = [this](ChapterBanner& row) {
        row.button->onClick.Subscribe(*this, [&row] { OpenChapter(row.ChapterId()); });
    };
    auto const& quests = RuntimeData::Instance()->questMainData;
    chapters->Show(quests.chapters, [&](ChapterBanner& row, auto const& chapter) { row.Show(chapter, quests.stages); });
}

/// The stages of today's quests.
void QuestTopView::ShowMaterials()
{
    materials->onNewRow = [this](SideQuestRow& row) {
        row.button->onClick.Subscribe(*this, [this, &row] { PlayMaterialStage(row.stageId).EndWith(Token()).Forget(); });
    };
    materials->Show(StagesOf(RuntimeData::Instance()->materialQuestData.quests), [](SideQuestRow& row, auto const& shown) {
        auto const& [quest, stage] = shown;
        row.stageId = stage->questId();
        row.Show(fmt::format("Scene/Quest/CategoryMaterial/{}.png", quest->master.bannerPath), stage->subtitle(),
                 fmt::format("燃料 {}", stage->master.stamina), quest->left() > 0 ? fmt::format("あと{}回", quest->left()) : "今日は終了", quest->left() > 0);
    });
}

void QuestTopView::ShowTickets()
{
    tickets->onNewRow = [this](SideQuestRow& row) {
        row.button->onClick.Subscribe(*this, [this, &row] { PlayTicketStage(row.stageId).EndWith(Token()).Forget(); });
    };
    auto const& items = RuntimeData::Instance()->itemData;
    int const almighty = items.getItemNum(ServerConstants::Instance().questAlmighty);
    tickets->Show(StagesOf(RuntimeData::Instance()->ticketQuestData.quests), [&](SideQuestRow& row, auto const& shown) {
        auto const& [quest, stage] = shown;
        int const owned = items.getItemNum(stage->master.ticketId) + almighty;
        row.stageId = stage->questId();
        row.Show(fmt::format("Scene/Quest/CategoryTicket/{}.png", quest->master.bannerPath), stage->subtitle(),
                 fmt::format("チケット {}枚", stage->master.ticketQuantity), fmt::format("所持 {}枚", owned), owned >= stage->master.ticketQuantity);
    });
}

/// Of each tower the floor that comes next, or its last. The server knows how far the player has come.
Task<> QuestTopView::ShowTowers()
{
    auto const known = co_await Api<QuestApi>().HiveInfo();
    if (!known)
        co_return;
    auto const& hive = RuntimeData::Instance()->hiveData;
    std::vector<std::pair<Master::HiveRecord const*, Master::HiveStageRecord const*>> floors;
    for (auto const* tower : Master::HiveMaster::GetAllRecords())
    {
        auto const stages = data::rt::HiveData::GetStageMasterList(tower->id);
        auto const next = std::ranges::find_if(stages, [&](auto const* floor) { return !hive.IsHiveStageClear(floor->id); });
        if (!stages.empty())
            floors.emplace_back(tower, next == stages.end() ? stages.back() : *next);
    }
    towers->Show(floors, [](SideQuestRow& row, auto const& shown) {
        auto const& [tower, floor] = shown;
        auto const* days = Master::HiveScheduleMaster::GetById(tower->id);
        bool const isOpen = data::rt::HiveData::IsUnlockHive() && (!days || days->IsOpen(data::rt::HiveData::GetHeldDayOfWeek()));
        row.stageId = floor->id;
        row.Show(fmt::format("Scene/Quest/CategoryTower/HiveTower/{}.png", tower->bannerPath), floor->subTitle,
                 fmt::format("燃料 {}", floor->stamina), isOpen ? "挑戦できます" : "今日は閉じています", isOpen);
    });
}

void QuestTopView::ShowSideStories()
{
    titles = LoadTemplate<SideStoryTitles>("story/side/Titles", *sideStories);
    titles->onChosen.Subscribe(*this, [this](int titleId) { OpenSideStory(titleId, 1); });
    titles->Show();
}

/// The first one in place of a kind that has no tab. It is the one that opens the next time.
void QuestTopView::OpenTab(QuestType quest)
{
    auto const found = std::ranges::find(tabs, quest, [](auto const& tab) { return tab->quest; });
    auto const& chosen = found == tabs.end() ? tabs.front() : *found;
    for (auto const& tab : tabs)
    {
        tab->toggle->SetIsOnWithoutNotify(tab == chosen);
        tab->page->SetActive(tab == chosen);
    }
    if (chosen->quest == QuestType::Hive)
        ShowTowers().EndWith(Token()).Forget();
    auto const shown = LocalDataModel::Get<LocalData::UserUIData>();
    if (std::exchange(shown->questDisplayMode, chosen->quest) != chosen->quest)
        shown->Save();
}

void QuestTopView::OpenSideStory(int titleId, float scrolled)
{
    if (!openStory)
        openStory = LoadTemplate<SideStoryChapters>("story/side/Chapters", *sideStory);
    openStory->Show(titleId, scrolled);
}

/// From the chapters of a side story to the titles, whose numbers may have changed; else home.
void QuestTopView::GoBack()
{
    if (openStory && openStory->Object().IsActive())
    {
        openStory->SetActive(false);
        return titles->Show();
    }
    SceneManager::Instance().ClearTransitionHistory();
    SceneManager::Open<HomeSceneArgument>();
}

Task<> QuestTopScene::Prepare(bool)
{
    Object().GetOrAdd<Canvas>();
    LoadTemplate<QuestTopView>("quest/Top", Object()).Show(Argument());
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    co_return;
}

}
