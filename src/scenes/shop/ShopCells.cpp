#include "scenes/shop/ShopCells.h"

#include "data/user/ShopRecords.h"
#include "framework/assets/ExternalResources.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(ShopCell)
CONTENT_COMPONENT(ShopPresentCell)

void ShopCell::OnWake()
{
    buyButton->onClick.Subscribe(*this, [this] { onWanted.Send(); });
    if (auto* whole = Object().Get<Button>())
        whole->onClick.Subscribe(*this, [this] {
            if (offer.barred.empty())
                onWanted.Send();
        });
}

void ShopCell::Show(data::rt::ShopOffer const& shown)
{
    offer = shown;
    ExternalResources::ShowOrHide(picture, offer.picture);
    bool const hasItems = showsContents || offer.picture.empty();
    items->SetActive(hasItems);
    items->onNewRow = [](ItemIcon& icon) { icon.Object().Get<Button>()->Destroy(); };  // a touch buys, a long one tells what it is
    if (hasItems)
        items->Show(offer.contents);
    title->SetText(offer.name);
    note->SetText(offer.note);
    limit->SetText(offer.limit);
    mark->SetText(offer.mark);
    timeLeft->SetText(offer.timeLeft);

    bool const isBarred = !offer.barred.empty(), isForMoney = offer.yen > 0;
    buyButton->SetActive(!isBarred);
    barred->SetActive(isBarred);
    barred->SetText(offer.barred);
    buyButton->SetText(isForMoney ? "¥" + GroupDigits(offer.yen) : "");
    price->hasCommas = offer.kind == BillingProductKind::Money;
    if (isForMoney)
        price->SetActive(false);
    else
        price->Show(offer.price);
}

void ShopPresentCell::Show(data::rt::ShopDiaPresent const& present)
{
    id = present.master.id;
    data::rt::ItemContainer const thing(present.master.itemType, present.master.itemId, present.master.amount);
    number->SetText(fmt::format("<size=30>No.</size>{}", id));
    title->SetText(fmt::format("{}個の購入特典", present.master.diaPaid));
    itemName->SetText(thing.Name());
    item->Show(thing);
    receiveButton->SetActive(present.status == UserShopDiaPresent::Ready);
    received->SetActive(present.status == UserShopDiaPresent::Received);
}

}
