#include "ui/kit/ItemIcon.h"

#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "ui/details/Details.h"
#include "ui/kit/Marks.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(ItemIcon)

Rarity ItemIcon::RarityOf(data::rt::ItemContainer const& item)
{
    if (auto const* pilot = item.Character())
        return pilot->rarity;
    if (auto const* zur = item.Zur())
        return zur->rarity;
    if (auto const* weapon = item.Weapon())
        return weapon->rarity;
    auto const* good = item.Item();
    return good ? good->rarity : Rarity::N;
}

void ItemIcon::Show(data::rt::ItemContainer const& item)
{
    shown = item;
    Object().Get<Image>()->SetColor(Marks::LineColor(RarityOf(item)));
    ExternalResources::ShowOrHide(icon, PicturePaths::Icon(item));
    amount->SetText(times + fmt::to_string(item.amount));
    if (amount->Placed().Lines().front().isCut)
        amount->SetText(times + Utility::GetDamageFormatText(item.amount, true));
    amount->SetActive(alwaysCounts || item.amount > 1);
    name->SetText(item.Name());
    SetGot(false);
}

void ItemIcon::TellMore() { ShowDetails(shown, hasRoutes); }

void ItemIcon::SetGot(bool isGot)
{
    constexpr float paled = 0.35f;
    got->SetActive(isGot);
    icon->SetAlpha(isGot ? paled : 1);
}

}
