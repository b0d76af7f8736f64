#include "scenes/quest/CategoryTowerScene.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "data/quest/HiveData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "scenes/ranking/ClearTimes.h"

namespace ziz {

CONTENT_COMPONENT(HiveItem)
CONTENT_COMPONENT(CategoryTowerView)

namespace {

using data::rt::HiveData;

/// Those that have been opened, the highest first.
std::vector<Master::HiveStageRecord const*> FloorsOf(int hiveId)
{
    auto const now = ServerClock::NetworkDate();
    std::vector<Master::HiveStageRecord const*> floors;
    for (auto const* floor : HiveData::GetStageMasterList(hiveId))
        if (floor->StartDate() <= now)
            floors.push_back(floor);
    std::ranges::stable_sort(floors, std::greater(), &Master::HiveStageRecord::stageNumber);
    return floors;
}

}

void HiveItem::OnWake() { rankingButton->OnClick(*this, &HiveItem::ShowRecords); }

/// Towers have floors of the same name.
Task<> HiveItem::ShowRecords() { return ShowClearTimes(shown->battleId, shown->subTitle + "　" + stageText->GetText()); }

void HiveItem::Show(Master::HiveStageRecord const* floor)
{
    shown = floor;
    auto const& hive = RuntimeData::Instance()->hiveData;
    bool const isLocked = floor->stageNumber > hive.ReachedFloor(floor->hiveId);
    stageText->SetText(HiveData::GetHiveStageText(floor->stageNumber));
    stageText->SetColor(ParseColor(isLocked ? "mist" : "sand").value());
    subTitleText->SetText(fmt::format("HIVE FLOOR{}", floor->stageNumber));
    lit->SetActive(!isLocked);
    lockObj->SetActive(isLocked);
    clearObj->SetActive(hive.IsHiveStageClear(floor->id));
}

void CategoryTowerView::OnWake()
{
    header->onBack.Subscribe(*this, [] {
        QuestTopSceneArgument argument;
        argument.firstOpenTab = QuestType::Hive;
        SceneManager::Open(std::move(argument));
    });
    scroll->onSnap.Subscribe(*this, [this](Ref<SceneObject> item) { ShowFloor(item->Get<HiveItem>()->Floor()); });
    arrowObj->onClick.Subscribe(*this, [this] { GoUp(); });
}

/// The rows stand as the floors do, the highest first.
void CategoryTowerView::GoUp()
{
    for (auto const& item : floors->Rows() | std::views::reverse)
        if (item->Floor().stageNumber > chosen)
            return scroll->Snap(item->Object());
}

void CategoryTowerView::Open(int hiveId)
{
    // A screen that is still being loaded has not woken yet.
    floors->onNewRow = [this](HiveItem& item) { item.button->onClick.Subscribe(*this, [this, &item] { scroll->Snap(item.Object()); }); };
    auto const shown = FloorsOf(hiveId);
    titleText->SetText(Master::OrDefault(Master::HiveMaster::GetById(hiveId)).title);
    ShowColors(hiveId);
    floors->Show(shown);
    std::vector<Ref<SceneObject>> targets;
    for (auto const& item : floors->Rows())
        targets.push_back(item->Object());
    scroll->RegisterTargets(std::move(targets));
    sheet->SetActive(!shown.empty());
    arrowObj->SetActive(!shown.empty());
    if (shown.empty())
        return;
    highest = shown.front()->stageNumber;
    int const reached = std::min(RuntimeData::Instance()->hiveData.ReachedFloor(hiveId), highest);
    auto const next = std::ranges::find(shown, reached, &Master::HiveStageRecord::stageNumber);
    OpenFloor((next == shown.end() ? shown.back() : *next)->id);
}

void CategoryTowerView::OpenFloor(int stageId)
{
    for (auto const& item : floors->Rows())
        if (item->Floor().id == stageId)
        {
            ShowFloor(item->Floor());
            scroll->Snap(item->Object());
        }
}

void CategoryTowerView::ShowFloor(Master::HiveStageRecord const& floor)
{
    sheet->Open(QuestType::Hive, floor.id);
    chosen = floor.stageNumber;
    arrowObj->SetActive(chosen < highest);
}

void CategoryTowerView::ShowColors(int hiveId)
{
    struct Look
    {
        std::string_view plate, back, text;
    };
    constexpr Look plain{"#e5e5e5", "#babac8ba", "ink"},
        looks[] = {{"#c51d24", "#c50c1aba", "sand"}, {"#349058", "#1d7826ba", "sand"}, {"#3748cc", "#1ea8ffba", "sand"}};
    auto const& look = hiveId >= 1 && hiveId <= 3 ? looks[hiveId - 1] : plain;
    titleBaseImage->SetColor(ParseColor(look.plate).value());
    ExternalResources::Show(bgImage, "Contents/Background/bg_Tower.png").Forget();
    bgImage->SetColor(ParseColor(look.back).value());
    titleText->SetColor(ParseColor(look.text).value());
}

Task<> CategoryTowerScene::Prepare(bool)
{
    co_await Api<QuestApi>().HiveInfo();
    Model().view = LoadTemplate<CategoryTowerView>("quest/Tower", Object());
    Model().view->Open(Argument().hiveId);
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
}

}
