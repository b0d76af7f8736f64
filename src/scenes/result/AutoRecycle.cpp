#include "scenes/result/AutoRecycle.h"

#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "framework/store/LocalDataModel.h"
#include "master/mecha/Weapon.h"
#include "platform/Clock.h"
#include "ui/kit/Marks.h"

#include <numbers>

namespace ziz {

CONTENT_COMPONENT(AutoRecycleSettingView)
CONTENT_COMPONENT(AutoRecycleRow)
CONTENT_COMPONENT(AutoRecycleSettingWindow)

namespace {

std::shared_ptr<LocalData::UserRecycleData> Settings() { return LocalDataModel::Get<LocalData::UserRecycleData>(); }

constexpr Rarity rarities[] = {Rarity::N, Rarity::R, Rarity::SR, Rarity::SSR};

}

void AutoRecycleSettingView::OnWake()
{
    Object().Get<Button>()->onClick.Subscribe(*this, [this] { Change().EndWith(Token()).Forget(); });
    Show();
}

void AutoRecycleSettingView::Show()
{
    for (size_t i = 0; i < std::min(_levelTexts.size(), std::size(rarities)); ++i)
    {
        auto const* setting = Settings()->GetByRarity(rarities[i]);
        _levelTexts[i]->SetText(setting && setting->enabled && setting->level > 0 ? fmt::format("Lv {}", setting->level) : "-");
    }
}

Task<> AutoRecycleSettingView::Change()
{
    auto const answer = co_await DialogManager::Open<AutoRecycleSettingWindow>();
    if (answer != WindowResult::Ok)
        co_return;
    Show();
    if (confirmsChange)
        co_await WindowUtility::Show(Notice::AutoRecycleSettingChange);
}

void AutoRecycleRow::Show(LocalData::AutoRecycleSetting const& shown, int levelMax)
{
    setting = shown;
    highest = std::max(levelMax, 1);
    rarity->SetSprite(Marks::Letters(shown.rarity));
    _levelTexts->SetText(fmt::format("Lv {}", setting.level));
    ShowDecision();
    _toggles->SetIsOnWithoutNotify(setting.enabled);
    _toggles->onValueChanged.Subscribe(*this, [this](bool isOn) {
        setting.enabled = isOn;
        ShowDecision();
    });
    _minusButtons->onClick.Subscribe(*this, [this] { Add(-1); });
    _plusButtons->onClick.Subscribe(*this, [this] { Add(1); });
    // Who holds a button gets no click at its end.
    _minusButtons->onLongPress.Subscribe(*this, [] {});
    _plusButtons->onLongPress.Subscribe(*this, [] {});
}

void AutoRecycleRow::ShowDecision()
{
    _selectedIndicators->SetActive(setting.enabled);
    caption->SetText(setting.enabled ? "リサイクル" : "残す");
}

void AutoRecycleRow::Add(int levels)
{
    setting.level = std::clamp(setting.level + levels, 1, highest);
    _levelTexts->SetText(fmt::format("Lv {}", setting.level));
    _toggles->SetIsOn(true);
}

int AutoRecycleRow::StepAfter(double seconds)
{
    constexpr double rise = 2, most = 10;
    return int(std::ceil((1 - std::cos(seconds / rise * std::numbers::pi / 2)) * most));
}

void AutoRecycleRow::OnUpdate()
{
    constexpr double first = 1, interval = 0.5;  // the first only has the rarity recycled
    int const way = _plusButtons->IsPressed() ? 1 : _minusButtons->IsPressed() ? -1 : 0;
    if (way == 0)
    {
        heldFor = 0;
        nextStep = first;
        return;
    }
    heldFor += GetClock().delta;
    if (heldFor >= nextStep)
    {
        Add(way * StepAfter(nextStep - first));
        nextStep += interval;
    }
}

void AutoRecycleSettingWindow::Prepare()
{
    int const highest = Master::WeaponMaster::GetLevelMax();
    for (size_t i = 0; i < std::min(row.size(), std::size(rarities)); ++i)
    {
        auto const* setting = Settings()->GetByRarity(rarities[i]);
        row[i]->Show(setting ? *setting : LocalData::AutoRecycleSetting{rarities[i]}, highest);
    }
}

void AutoRecycleSettingWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
    {
        for (auto const& each : row)
            Settings()->Set(each->Setting().rarity, each->Setting().enabled, each->Setting().level);
        Settings()->Save();
    }
    GeneralWindow::OnPressed(code);
}

}
