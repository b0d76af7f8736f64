#include "scenes/quest/TowerPage.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/CategoryTowerSceneArgument.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/WindowUtility.h"
#include "data/TimeLeft.h"
#include "data/quest/HiveData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

CONTENT_COMPONENT(HiveTab)
CONTENT_COMPONENT(TowerPage)

namespace {

using data::rt::HiveData;

/// "日・水・土\nに解放"
std::string OpenDays(Master::HiveScheduleRecord const& schedule)
{
    constexpr int week = 7;
    std::string text;
    for (int day = 0; day < week; ++day)
        if (schedule.IsOpen(day))
            text.append(text.empty() ? "" : "・").append(DayName(day));
    return text + "\nに解放";
}

}

Task<bool> IsStillTowerDay()
{
    if (RuntimeData::Instance()->hiveData.IsHeldHive())
        co_return true;
    co_await WindowUtility::Tell("日付が更新されました。");
    QuestTopSceneArgument argument;
    argument.firstOpenTab = QuestType::Hive;
    SceneManager::Open(std::move(argument));
    co_return false;
}

void HiveTab::Show(Master::HiveRecord const* tower)
{
    shown = tower;
    auto const& hive = RuntimeData::Instance()->hiveData;
    auto const left = hive.TriesLeft(tower->id);
    ExternalResources::Show(tabImage, fmt::format("Scene/Quest/CategoryTower/HiveTower/{}.png", tower->bannerPath)).Forget();
    clearStageText->SetText(HiveData::GetHiveStageText(hive.ReachedFloor(tower->id)));
    playableTimes->SetText(left ? TriesToday(*left) : "");
    ShowToday();
}

void HiveTab::ShowToday()
{
    auto const& schedule = *Master::HiveScheduleMaster::GetById(shown->id);
    bool const isOpen = HiveData::IsOpenToday(shown->id);
    button->SetInteractable(isOpen);
    closeDayObj->SetActive(!isOpen);
    heldText->SetText(OpenDays(schedule));
}

void TowerPage::Show()
{
    towers->onNewRow = [this](HiveTab& tab) {
        tab.button->onClick.Subscribe(*this, [this, &tab] { Enter(tab.HiveId()).EndWith(Token()).Forget(); });
    };
    std::vector<Master::HiveRecord const*> held;
    for (auto const* tower : Master::HiveMaster::GetAllRecords())
        if (HiveData::IsHeld(*tower) && Master::HiveScheduleMaster::GetById(tower->id))
            held.push_back(tower);
    std::ranges::stable_sort(held, std::greater(), &Master::HiveRecord::priority);
    towers->Show(held);
}

void TowerPage::ShowToday()
{
    RuntimeData::Instance()->hiveData.currentDayOfWeek = HiveData::GetHeldDayOfWeek();
    for (auto const& tab : towers->Rows())
        tab->ShowToday();
}

Task<> TowerPage::Enter(int hiveId)
{
    bool const isToday = co_await IsStillTowerDay();
    if (!isToday)
        co_return;
    Sound::Press(6700);
    CategoryTowerSceneArgument argument;
    argument.hiveId = hiveId;
    SceneManager::Open(std::move(argument), true);
}

}
