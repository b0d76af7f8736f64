#include "battle/hud/PauseWindow.h"

#include "app/window/DialogManager.h"
#include "battle/hud/PilotPictures.h"
#include "platform/ui/ScrollRect.h"

namespace ziz::Battle {

CONTENT_COMPONENT(PausedUnit)

void PausedUnit::Show(UnitStats const& unit, float share)
{
    constexpr float low = 0.3f;
    hpGauge->SetFillAmount(share);
    hpGauge->SetColor(*ParseColor(share < low ? "loss" : "good"));
    alert->SetActive(share > 0 && share < low);
    noSignal->SetActive(share <= 0);
    portrait->SetActive(share > 0);
    ShowPilot(*portrait->FindDeep("icon")->Get<Image>(), unit, PilotPicture::IconM);
}

void PauseWindow::Prepare(Ref<BattleContext> battle)
{
    isMock = battle->setup.IsMockBattle();
    time->SetActive(!isMock);
    timeLimitText->SetText(fmt::format("{:.2f}", std::floor(battle->time.RemainTime() * 100) / 100));
    units->Show(Pilots(battle->setup), [&](PausedUnit& row, UnitStats const* unit) {
        auto const* fighter = battle->units->Find(unit->unitNumber);
        row.Show(*unit, fighter ? fighter->HpShare() : 0);
    });
    tabs->Initialize(0, [this](int chosen, int) {
        for (size_t i = 0; i < pages.size(); ++i)
            pages[i]->SetActive(int(i) == chosen);
        if (auto* view = pages[size_t(chosen)]->GetInChildren<ScrollRect>())
            view->SetVerticalPosition(1);
    });
    retireButton->OnClick(*this, &PauseWindow::AskToRetreat);
}

/// The battle goes on.
bool PauseWindow::PushTargetButtonByBackKey()
{
    Press(WindowResult::Ok);
    return true;
}

Task<> PauseWindow::AskToRetreat()
{
    auto const answer = co_await DialogManager::Open<RetreatWindow>(isMock);
    if (answer != WindowResult::Ok)
        co_return;
    result.isRetreat = true;
    Report(WindowResult::Ok);
    Close();
}

void RetreatWindow::Prepare(bool isMock)
{
    Fill("撤退", "本当に撤退しますか？", {{WindowResult::Cancel, "やめる"}, {WindowResult::Ok, "撤退する", true}});
    if (!isMock)
        ShowNote("この戦闘は敗北になります。");
}

}
