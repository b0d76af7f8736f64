#include "scenes/shop/ShopDiamondBenefits.h"

#include "api/Api.h"
#include "api/ShopApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"

namespace ziz {

CONTENT_COMPONENT(ShopDiamondBenefits)

int ShopDiamondBenefits::FirstReady()
{
    auto const all = data::rt::ShopProducts::DiaPresents();
    auto const ready = std::ranges::find(all, int(UserShopDiaPresent::Ready), &data::rt::ShopDiaPresent::status);
    return ready == all.end() ? 0 : ready->master.id;
}

void ShopDiamondBenefits::Show()
{
    presents->onNewRow = [this](ShopPresentCell& cell) {
        cell.receiveButton->onClick.Subscribe(*this, [this, &cell] { Receive(cell.id).EndWith(Token()).Forget(); });
    };
    presents->Show(data::rt::ShopProducts::DiaPresents());
}

Task<> ShopDiamondBenefits::ReceiveNext()
{
    if (int const ready = FirstReady())
        co_await Receive(ready);
}

Task<> ShopDiamondBenefits::Receive(int presentId)
{
    auto const reply = co_await Api<ShopApi>().ShopDiaPresent(presentId);
    if (!reply)
        co_return;
    co_await DialogManager::Open<ConfirmWindowOk>("アイテムを受け取りました。\nアイテムはBOXに送られました。");
    if (reply->box)
        co_await WindowUtility::Show(Notice::PossessionLimit);
    Show();
}

}
