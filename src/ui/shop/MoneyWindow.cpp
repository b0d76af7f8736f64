#include "ui/shop/MoneyWindow.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Money.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "master/shop/Shop.h"
#include "platform/Log.h"
#include "ui/shop/Shortage.h"

namespace ziz {

CONTENT_COMPONENT(MoneyWindow)

namespace {

int64_t Rate() { return Master::DiaPricingMaster::Current().moneyExchangeRate; }
data::rt::UserStatus const& Status() { return RuntimeData::Instance()->userStatus; }

}

Task<> BuyMoney()
{
    if (SystemModel::Instance().isShopMaintenance)
        co_await WindowUtility::Show(Notice::ShopMaintenance);
    else
        co_await DialogManager::Open<MoneyWindow>();
}

int64_t MoneyWindow::Room() const
{
    return Rate() > 0 ? std::max<int64_t>(data::rt::MostMoney - Status()->money, 0) / Rate() : 0;
}

void MoneyWindow::Prepare()
{
    auto const most = std::max<int64_t>(std::min(Status().Dia(), Room()), 1);
    zizSlider->Initialize(1, int(most), 1, [this] { ShowTotal(); });
}

void MoneyWindow::ShowTotal()
{
    int const count = zizSlider->SliderValue();
    int64_t const bought = count * Rate();
    textHaveDiaCount->SetText(fmt::to_string(Status().Dia()));
    textTotalMoney->SetText(fmt::to_string(std::min(Status().Money() + bought, data::rt::UserStatus::MostShown)));
    textUseDiaCount->SetText(fmt::format("{}個", count));
    textChangedMoney->SetText(fmt::format("{}の資金を受け取ります。", bought));
    price->Show({ItemContainerType::Dia, 0, count});
}

void MoneyWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
        Buy().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(code);
}

Task<> MoneyWindow::Buy()
{
    WindowWork const work(*this);
    int const count = zizSlider->SliderValue();
    if (Room() < 1)
        co_return co_await WindowUtility::Tell("資金が上限を超えるため、購入できません。");
    data::rt::ItemContainer const needed(ItemContainerType::Dia, 0, count);
    bool const canPay = co_await CanPay(needed);
    if (!canPay)
        co_return;
    auto const bought = co_await Api<ProfileApi>().UserExchangeMoney(count);
    if (!bought)
        co_return Log("資金購入: {} use_dia: {}", ToString(bought.result.code), count);
    result = {count, count * Rate(), Rate()};
    co_await DialogManager::Open<MomentaryMessageWindow>();
    if (bought->box)
        co_await WindowUtility::Show(Notice::PossessionLimit);
    GeneralWindow::OnPressed(WindowResult::Ok);
}

}
