#include "ui/kit/PriceTag.h"

#include "data/guide/Owned.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(PriceTag)

void PriceTag::Show(data::rt::ItemContainer const& price)
{
    Show(price, price.amount);
    if (!usualColor)
        usualColor = amount->GetColor();
    amount->SetColor(data::rt::Shortage(price) > 0 ? ParseColor("loss").value() : *usualColor);
}

void PriceTag::ShowOwned(data::rt::ItemContainer const& price) { Show(price, data::rt::OwnedNumber(price)); }

void PriceTag::Show(data::rt::ItemContainer const& price, int64_t shown)
{
    SetActive(true);
    ExternalResources::Show(icon, PicturePaths::Icon(price)).Forget();
    amount->SetText(GroupDigits(shown));
}

}
