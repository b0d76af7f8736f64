#include "ui/kit/UnitCard.h"

#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "ui/details/Details.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(UnitCard)

void UnitCard::TellMore() { ShowDetails(unit); }

void UnitCard::ShowRarity(Rarity shown)
{
    Object().Get<Image>()->SetColor(Marks::BackColor(shown));
    frame->SetSprite(Marks::Frame(shown));
    rarity->SetSprite(Marks::Letters(shown));
}

void UnitCard::Show(data::rt::Character const& pilot)
{
    auto const& master = pilot.MasterRow();
    unit = {ItemContainerType::Character, master.characterId, 1};
    ShowRarity(master.rarity);
    stars->Show(master.exceedLimitStage);
    ExternalResources::Show(icon, PicturePaths::Pilot(master, PilotPicture::IconSlot)).Forget();
    name->SetText(master.Name());
    level->SetText(fmt::format("Lv {}", pilot.Level()));
    level->SetActive(true);
    attribute->SetSprite(Marks::Attribute(master.attribute));
    attribute->SetActive(true);
}

void UnitCard::Show(data::rt::ZUR const& zur)
{
    auto const& master = zur.MasterRow();
    unit = {ItemContainerType::Zur, master.zurId, 1};
    ShowRarity(master.rarity);
    stars->Show(master.exceedLimitStage);
    ExternalResources::Show(icon, PicturePaths::Zur(master, ZurPicture::IconSlot)).Forget();
    name->SetText(master.Name());
    level->SetActive(false);
    attribute->SetActive(false);
}

}
