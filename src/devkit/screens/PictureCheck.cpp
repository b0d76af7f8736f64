#include "devkit/screens/PictureCheck.h"

#include "framework/assets/ExternalResources.h"

namespace ziz::devkit {

void PictureRow::Show(int pilotId, PilotPicture wanted)
{
    label->SetText(std::string(ToString(wanted)));
    ExternalResources::ShowOrHide(picture, PicturePaths::Pilot(pilotId, wanted));
}

void PictureCheck::Open()
{
    auto const pilots = Master::CharacterMaster::Where(&Master::CharacterRecord::exceedLimitStage, 1);
    arrows->Open(pilots.size(), 0, [this, pilots](size_t page) { Show(*pilots[page]); });
}

void PictureCheck::Show(Master::CharacterRecord const& pilot)
{
    pilotName->SetText(fmt::format("{} {}", pilot.characterId, pilot.Name()));
    rows->Show(NamesOf(PilotPicture()), [&](PictureRow& row, auto const& picture) { row.Show(pilot.characterId, PilotPicture(picture.value)); });
}

}
