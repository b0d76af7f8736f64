#include "ui/kit/UnitCard.h"

#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "platform/ui/LayoutElement.h"
#include "ui/details/Details.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(UnitCard)

/// The name takes what the level leaves of the card.
static void ShowName(Text& name, std::string text, RectTransform const& card, float level = 0)
{
    constexpr float edge = 20;
    name.Object().GetOrAdd<ContentSizeFitter>().widest = card.Width() - 2 * edge - level;
    name.SetText(std::move(text));
}

/// Pictures of machines are square, and what stands in their middle is the weapon.
static glm::vec2 MachineShift(RectTransform const& picture)
{
    constexpr float aside = 0.14f;
    return {-aside * picture.Width(), (picture.Height() - picture.Width()) / 2};
}

void UnitCard::TellMore() { ShowDetails(unit); }

void UnitCard::ShowRarity(Rarity shown)
{
    Object().Get<Image>()->SetColor(Marks::BackColor(shown));
    frame->SetSprite(Marks::Frame(shown));
    rarity->SetSprite(Marks::Letters(shown));
}

void UnitCard::Show(Master::CharacterRecord const& pilot, int pilotLevel)
{
    unit = {ItemContainerType::Character, pilot.characterId, 1};
    ShowRarity(pilot.rarity);
    stars->Show(pilot.exceedLimitStage);
    ExternalResources::Show(icon, PicturePaths::Pilot(pilot, PilotPicture::IconSlot)).Forget();
    icon->rect.shift = {0, 0};
    level->SetText(fmt::format("Lv {}", pilotLevel));
    level->SetActive(true);
    ShowName(*name, pilot.Name(), *Object().transform.rect, level->PreferredWidth());
    attribute->SetSprite(Marks::Attribute(pilot.attribute));
    attribute->SetActive(true);
}

void UnitCard::Show(data::rt::ZUR const& zur)
{
    auto const& master = zur.MasterRow();
    unit = {ItemContainerType::Zur, master.zurId, 1};
    ShowRarity(master.rarity);
    stars->Show(master.exceedLimitStage);
    ExternalResources::Show(icon, PicturePaths::Zur(master, ZurPicture::IconSlot)).Forget();
    icon->rect.shift = MachineShift(icon->rect);
    level->SetActive(false);
    ShowName(*name, master.Name(), *Object().transform.rect);
    attribute->SetActive(false);
}

}
