#include "ui/FuelWindow.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "app/window/WindowUtility.h"
#include "data/TimeLeft.h"
#include "data/runtime/RuntimeData.h"
#include "data/runtime/WarehouseRules.h"
#include "data/system/ServerConstants.h"
#include "platform/Log.h"

namespace ziz {

CONTENT_COMPONENT(FuelItem)
CONTENT_COMPONENT(FuelWindow)

namespace {

data::rt::UserStatus const& Status() { return RuntimeData::Instance()->userStatus; }

std::string MinutesText(int64_t seconds) { return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60); }

std::string UntilNextPoint()
{
    if (Status().Stamina() >= Status()->staminaMax)
        return "--:--";
    return "次の1まで " + MinutesText(ServerConstants::Instance().secondPerStamina - Status().StaminaSpan());
}

}

void FuelItem::OnWake()
{
    stepper->onChange.Subscribe(*this, [this] { Spend(stepper->Count()); });
}

void FuelItem::Show(data::rt::FuelChoice::Row& row)
{
    shown = &row;
    auto const& master = row.item->MasterRow();
    itemName->SetText(master.Name());
    gain->SetText(fmt::format("+{}", master.param_1));
    ShowSpent();
    stepper->Set(row.count, 0, row.item->amount());
}

void FuelItem::Spend(int count)
{
    shown->count = count;
    ShowSpent();
    onChange.Send();
}

/// Of what isn't chosen, there is nothing to take back.
void FuelItem::ShowSpent()
{
    for (auto const part : {"minus", "count"})
        stepper->Object().Find(part)->SetActive(shown->count > 0);
    item->Show({ItemContainerType::Item, shown->item->itemId(), shown->item->amount() - shown->count});
    chosen->SetActive(shown->count > 0);
}

/// In the last hour every second counts, and what expires while the window is open can't be spent any more.
void FuelItem::OnUpdate()
{
    if (!shown)
        return;
    using namespace std::chrono;
    auto const end = shown->item->ExpireDate();
    auto const left = end - ServerClock::NetworkDate();
    bool const isUrgent = left > TimeSpan() && left < hours(1);
    textDayCount->SetText(isUrgent ? "あと" + MinutesText(floor<seconds>(left).count()) : TimeLeftText(end));
    textDayCount->SetColor(ParseColor(left < days(1) ? "loss" : "mist").value());
    if (!IsExpired(*shown->item))
        return;
    stepper->Set(0, 0, 0);
    if (shown->count > 0)
        Spend(0);
}

void FuelWindow::Prepare(int missing, bool tellsTime)
{
    title->SetText(missing > 0 ? "燃料が足りないため出撃できません" : "燃料回復");
    time->SetActive(tellsTime && missing == 0);
    if (missing > 0)
        showSeType = SEType::Warning;

    items->onNewRow = [this](FuelItem& row) { row.onChange.Subscribe(*this, [this] { Show(); }); };
    choice.emplace(missing);
    items->Show(choice->rows);
    sliderDiaCount->Initialize(0, int(data::rt::MostIngotsForFuel()), choice->ingots, [this] {
        choice->ingots = sliderDiaCount->SliderValue();
        Show();
    });
    itemTab->onValueChanged.Subscribe(*this, [this](bool isOn) {
        itemPage->SetActive(isOn);
        diaPage->SetActive(!isOn);
    });
    bool const hasItems = !choice->rows.empty();
    itemTab->SetActive(hasItems);
    itemPage->SetActive(hasItems);
    diaPage->SetActive(!hasItems);
    (hasItems ? itemTab : diaTab)->SetIsOn(true);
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
    textDiaCount->SetText(fmt::format("{}個のうち", status.Dia()));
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
    int const gained = choice->Total();
    auto const charged = co_await Api<ProfileApi>().UserStaminaCharge(std::move(spent), choice->ingots);
    if (!charged)
        co_return Log("燃料購入: {}", ToString(charged.result.code));
    if (charged->box)
        co_await WindowUtility::Show(Notice::PossessionLimit);
    result.gained = gained;
    GeneralWindow::OnPressed(WindowResult::Ok);
}

}
