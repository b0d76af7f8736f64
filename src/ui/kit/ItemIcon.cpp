#include "ui/kit/ItemIcon.h"

#include "framework/assets/ExternalResources.h"
#include "ui/kit/Marks.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(ItemIcon)

static Rarity RarityOf(data::rt::ItemContainer const& item)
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

/// Empty if it has none.
static std::string IconPath(data::rt::ItemContainer const& item)
{
    auto inFolder = [](std::string_view folder, std::string const& name) {
        return name.empty() ? std::string() : fmt::format("Contents/{}/{}.png", folder, name);
    };
    switch (item.itemType)
    {
    case ItemContainerType::Character:
    {
        auto const* pilot = item.Character();
        auto const* pictures = pilot ? pilot->illustSet() : nullptr;
        return pictures ? inFolder("Character/IconM", pictures->iconM) : "";
    }
    case ItemContainerType::Zur:
    {
        auto const* zur = item.Zur();
        auto const* pictures = zur ? Master::ZurIllustSetMaster::GetById(zur->illustSetId) : nullptr;
        return pictures ? inFolder("ZUR/IconM", pictures->iconM) : "";
    }
    case ItemContainerType::Weapon:
    {
        auto const* weapon = item.Weapon();
        auto const* pictures = weapon ? Master::WeaponIllustSetMaster::GetById(weapon->illustSetId) : nullptr;
        return pictures ? inFolder("Arms/IconM", pictures->iconM) : "";
    }
    case ItemContainerType::Item:
    {
        auto const* good = item.Item();
        return good ? inFolder("Items", good->IllustSet().icon) : "";
    }
    case ItemContainerType::Dia:
    case ItemContainerType::DiaPaid: return "Contents/Items/Item_Icon_000002.png";
    case ItemContainerType::Money: return "Contents/Items/Item_Icon_000003.png";
    case ItemContainerType::RecyclePoint: return "Contents/Items/Item_Icon_000004.png";
    case ItemContainerType::Stamina: return "Contents/Common/Outgame_Parts_Stamina.png";
    case ItemContainerType::ZurPoint: return "Contents/Common/Outgame_Parts_ZUR_Points.png";
    default: return "";
    }
}

void ItemIcon::Show(data::rt::ItemContainer const& item)
{
    Object().Get<Image>()->SetColor(Marks::LineColor(RarityOf(item)));
    ExternalResources::Show(icon, IconPath(item)).Forget();
    amount->SetText("×" + GroupDigits(item.amount));
    amount->SetActive(item.amount > 1);
    name->SetText(item.Name());
    SetGot(false);
}

void ItemIcon::SetGot(bool isGot)
{
    constexpr float paled = 0.35f;
    got->SetActive(isGot);
    icon->SetAlpha(isGot ? paled : 1);
}

}
