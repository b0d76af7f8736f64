#include "scenes/event/EventBonusPilotWindow.h"

#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "master/character/Character.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(EventBonusPilot)
CONTENT_COMPONENT(EventBonusPilotWindow)

void EventBonusPilot::Show(Master::EventCharactersRecord const& bonus)
{
    auto const& pilot = Master::OrDefault(Master::CharacterMaster::GetById(bonus.characterId, 1));
    line->SetColor(Marks::LineColor(pilot.rarity));
    ExternalResources::Show(icon, PicturePaths::Pilot(bonus.characterId, PilotPicture::Illust)).Forget();
    rarity->SetSprite(Marks::Letters(pilot.rarity));
    attribute->Show(pilot.attribute, pilot.attributeCoef);
    number->SetText(Marks::AlbumNumber(pilot.albumId, pilot.albumType));
    name->SetText(pilot.Name());
    more->SetText(fmt::format("+{}%", bonus.bonusPercentage));
    auto const& event = Master::OrDefault(Master::EventMaster::GetById(bonus.eventId));
    ExternalResources::ShowOrHide(point, PicturePaths::EventPoint(event.id, event.eventPointId1));
    ExternalResources::Show(place, Master::OrDefault(Master::EventIllustSetMaster::GetById(event.illustSetId)).backgroundImage).Forget();
}

void EventBonusPilotWindow::Prepare(int eventId)
{
    auto favoured = Master::EventCharactersMaster::GetByEventId(eventId);
    std::ranges::sort(favoured, std::greater(), [](auto const* bonus) { return std::tuple(bonus->bonusPercentage, bonus->characterId); });
    pilots->Show(favoured, [](EventBonusPilot& row, auto const* bonus) { row.Show(*bonus); });
}

}
