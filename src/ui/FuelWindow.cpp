#include "ui/FuelWindow.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "data/system/ServerConstants.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(FuelItem)
CONTENT_COMPONENT(FuelWindow)

namespace {

data::rt::UserStatus const& Status() { return RuntimeData::Instance()->userStatus; }

/// Empty for a long time. The last hour is counted by the second.
std::string TimeLeft(DateTime end)
{
    using namespace std::chrono;
    constexpr days longest{3649};
    auto const left = end - ServerClock::NetworkDate();
    if (end == DateTime() || left > longest)
        return {};
    if (left <= left.zero())
        return "期限切れ";
    if (left >= days(1))
        return fmt::format("あと{}日", floor<days>(left).count());
    if (left >= hours(1))
        return fmt::format("あと{}時間", floor<hours>(left).count());
    return "あと" + CountdownText(left).substr(3);
}

std::string UntilNextPoint()
{
    if (Status().Stamina() >= Status()->staminaMax)
        return "満タン";
    int const left = ServerConstants::Instance().secondPerStamina - Status().StaminaSpan();
    return fmt::format("次の1まで {:02}:{:02}", left / 60, left % 60);
}

}

void FuelItem::OnWake()
{
    minus->onClick.Subscribe(*this, [this] { Add(-1); });
    plus->onClick.Subscribe(*this, [this] { Add(1); });
}

void FuelItem::Show(data::rt::FuelChoice::Row& row)
{
    shown = &row;
    auto const& master = row.item->MasterRow();
    itemName->SetText(master.Name());
    gain->SetText(fmt::format("+{}", master.param_1));
    ShowCount();
}

void FuelItem::ShowCount()
{
    item->Show({ItemContainerType::Item, shown->item->itemId(), shown->item->amount() - shown->count});
    count->SetText(shown->count > 0 ? fmt::format("×{}", shown->count) : "");
    chosen->SetActive(shown->count > 0);
    minus->SetInteractable(shown->count > 0);
    plus->SetInteractable(shown->count < shown->item->amount());
}

void FuelItem::Add(int more)
{
    shown->count = std::clamp(shown->count + more, 0, shown->item->amount());
    ShowCount();
    onChange.Send();
}

/// What expires while the window is open can't be spent any more.
void FuelItem::OnUpdate()
{
    if (!shown)
        return;
    textDayCount->SetText(TimeLeft(shown->item->ExpireDate()));
    if (!IsExpired(*shown->item))
        return;
    if (shown->count > 0)
        Add(-shown->count);
    plus->SetInteractable(false);
}

void FuelWindow::Prepare(int missing)
{
    choice.emplace(missing);
    title->SetText(missing > 0 ? "燃料が足りないため出撃できません" : "燃料回復");
    lack->SetText(missing > 0 ? fmt::format("この作戦には あと{} 必要", missing) : "");
    time->SetActive(missing == 0);
    if (missing > 0)
        showSeType = SEType::Warning;

    items->onNewRow = [this](FuelItem& row) { row.onChange.Subscribe(*this, [this] { Show(); }); };
    items->Show(choice->rows);
    sliderDiaCount->Initialize(0, int(data::rt::MostIngotsForFuel()), choice->ingots, [this] {
        choice->ingots = sliderDiaCount->SliderValue();
        Show();
    });
    itemTab->onValueChanged.Subscribe(*this, [this](bool isOn) {
        itemPage->SetActive(isOn);
        diaPage->SetActive(!isOn);
    });
    itemTab->SetActive(!choice->rows.empty());
    bool const isForIngots = choice->OfItems() == 0;
    itemPage->SetActive(!isForIngots);
    diaPage->SetActive(isForIngots);
    (isForIngots ? diaTab : itemTab)->SetIsOn(true);
}

void FuelWindow::Show()
{
    auto const& status = Status();
    fuel = status.Stamina();
    int const after = fuel + choice->Total();
    textStamina->SetText(std::to_string(fuel));
    textTotalStamina->SetText(std::to_string(after));
    textTotalStamina->SetColor(ParseColor(after > status->staminaMax ? "lamp" : "sand").value());
    most->SetText(fmt::format("/{}", status->staminaMax));
    textConfirm->SetText(choice->Text());
    textDiaRate->SetText(fmt::format("1個で燃料が{}回復", status.CalcStaminaChargeRate(std::max(choice->ingots - 1, 0))));
    textUseDiaCount->SetText(fmt::format("{}個", choice->ingots));
    textDiaCount->SetText(fmt::format("{}個のうち", GroupDigits(status.Dia())));
    price->SetText(choice->ingots > 0 ? std::to_string(choice->ingots) : "");
}

void FuelWindow::OnUpdate()
{
    textlTime->SetText(UntilNextPoint());
    if (choice && fuel != Status().Stamina() && OperationPermit())
        Show();
}

void FuelWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok && choice->Total() > 0)
        Refill().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(WindowResult::Cancel);
}

Task<> FuelWindow::Refill()
{
    WindowWork const work(*this);
    if (choice->OfItems() > 0 && data::rt::IsTooMuchFuel(choice->Total()))
        co_return co_await WindowUtility::Show(Notice::StaminaRecovery);
    std::vector<std::pair<std::shared_ptr<data::rt::Item>, int>> spent;
    for (auto const& row : choice->rows)
        if (row.count > 0)
            spent.emplace_back(row.item, row.count);
    auto const charged = co_await Api<ProfileApi>().UserStaminaCharge(std::move(spent), choice->ingots);
    if (charged)
        GeneralWindow::OnPressed(WindowResult::Ok);
}

}
