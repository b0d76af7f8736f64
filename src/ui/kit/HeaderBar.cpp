#include "ui/kit/HeaderBar.h"

#include "app/scene/ScreenContracts.h"
#include "app/scene/Ways.h"
#include "app/window/DialogManager.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "ui/FuelWindow.h"
#include "ui/shop/MoneyWindow.h"

namespace ziz {

CONTENT_COMPONENT(HeaderBar)

/// Nobody leaves a squad half changed for the shop.
static Task<> BuyIngots()
{
    auto* squads = SceneManager::Instance().GetViewModel<Formation>();
    bool mayGo = SystemModel::Instance().isShopMaintenance || !squads || squads->WhatIsPending() != Formation::Pending::Placing;
    if (!mayGo)
        mayGo = co_await squads->AskToRestore();
    if (mayGo)
        Ways::Shop(ShopTabType::Diamond);
}

void HeaderBar::OnWake()
{
    for (auto const& [button, goods] : Parts())
        button->onClick.Subscribe(*this, [this, goods] { OpenMore(goods); });
    ShowAmounts();
}

void HeaderBar::OpenMore(Funds goods)
{
    if (goods == Funds::Fuel)
        DialogManager::Open<FuelWindow>(0).Forget();
    else if (goods == Funds::Ingots)
        BuyIngots().Forget();
    else
        BuyMoney().Forget();
    SoundUtility::PlaySE(SEType::Touch);  // beside the sound of what opens
}

void HeaderBar::Show(std::initializer_list<Funds> wanted)
{
    for (auto const& [button, goods] : Parts())
        button->SetActive(std::ranges::count(wanted, goods) > 0);
}

/// Fuel comes back with time, so something may have changed without an answer of the server.
void HeaderBar::ShowAmounts()
{
    auto const* data = RuntimeData::Instance();
    if (!data)
        return;
    auto const& status = data->userStatus;
    std::array<int64_t, 3> const now{status.Stamina(), status.Dia(), status.Money()};
    if (std::exchange(shown, now) == now)
        return;
    fuel->SetText(fmt::to_string(now[0]));
    ingot->SetText(fmt::to_string(now[1]));
    money->SetText(fmt::to_string(now[2]));
}

}
