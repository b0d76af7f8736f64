#include "scenes/shop/ShopRefillWindow.h"

#include "api/Api.h"
#include "api/ShopApi.h"
#include "data/GameDay.h"
#include "data/TimeLeft.h"
#include "data/guide/Owned.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "master/shop/Shop.h"
#include "ui/shop/Shortage.h"

namespace ziz {

CONTENT_COMPONENT(ShopRefillWindow)

namespace {

int Refills() { return RuntimeData::Instance()->userStatus->shopMoneyRefreshCount; }
std::optional<int> Left() { return Master::LeftToBuy(Master::DiaPricingMaster::Current().shopMoneyRefreshLimit, Refills()); }

data::rt::ItemContainer Price() { return {ItemContainerType::Dia, 0, Master::ShopMoneyRefreshPriceMaster::GetPrice(Refills() + 1)}; }

}

bool ShopRefillWindow::IsPossible() { return Left() != 0; }

void ShopRefillWindow::Prepare()
{
    opened = ServerClock::NetworkDate();
    auto const cost = Price();
    haveText->SetText(fmt::to_string(RuntimeData::Instance()->userStatus.Dia()));
    limitText->SetText(Left() ? TriesToday(*Left()) : "");
    price->Show(cost);
}

void ShopRefillWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
        Refill().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(code);
}

/// A new day brings other goods for nothing, and counts from the beginning.
Task<> ShopRefillWindow::Refill()
{
    WindowWork const work(*this);
    if (IsNewGameDay(opened, ServerClock::NetworkDate()))
    {
        auto& api = Api<ShopApi>();
        co_await api.UserInfo();
        auto const asked = co_await api.ShopMoneyInfo();
        co_return GeneralWindow::OnPressed(asked ? WindowResult::Ok : WindowResult::Cancel);
    }
    auto const cost = Price();
    if (data::rt::Shortage(cost) > 0)
    {
        GeneralWindow::OnPressed(WindowResult::Cancel);
        co_return CanPay(cost).Forget();
    }
    auto const refilled = co_await Api<ShopApi>().ShopMoneyRefresh();
    if (refilled)
        GeneralWindow::OnPressed(WindowResult::Ok);
}

}
