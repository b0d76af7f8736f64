#include "scenes/home/HomeProfile.h"

#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

void HomeProfile::Show()
{
    auto const& status = RuntimeData::Instance()->userStatus;
    auto const* pilot = Master::CharacterMaster::GetById(status.PlayerIconResource().masterId, 1);
    auto const* pictures = pilot ? pilot->illustSet() : nullptr;
    if (pictures)
        ExternalResources::Show(icon, fmt::format("Contents/Character/IconS/{}.png", pictures->iconS)).Forget();

    charaName->SetText(status->playerName);
    number->SetText(fmt::to_string(status.playerLevel()));
    int const span = status.playerExpNextLevel();
    fill->SetFillAmount(span > 0 ? float(status.playerExpLevel()) / float(span) : 1);
}

}
