#include "devkit/screens/PictureCheck.h"

#include "framework/assets/ExternalResources.h"
#include "master/character/Character.h"

namespace ziz::devkit {

void PictureRow::Show(int pilotId, PilotPicture wanted)
{
    label->SetText(std::string(ToString(wanted)));
    ExternalResources::ShowOrHide(picture, PicturePaths::Pilot(pilotId, wanted));
}

void PictureCheck::Open()
{
    backButton->onClick.Subscribe(*this, [this] { Step(-1); });
    forwardButton->onClick.Subscribe(*this, [this] { Step(1); });
    Step(0);
}

void PictureCheck::Step(int by)
{
    auto const pilots = Master::CharacterMaster::Where(&Master::CharacterRecord::exceedLimitStage, 1);
    index = (index + by + int(pilots.size())) % int(pilots.size());
    auto const& pilot = *pilots[size_t(index)];
    pilotName->SetText(fmt::format("{} {}", pilot.characterId, pilot.Name()));
    rows->Show(NamesOf(PilotPicture()), [&](PictureRow& row, auto const& picture) { row.Show(pilot.characterId, PilotPicture(picture.value)); });
}

}
