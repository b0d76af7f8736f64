#include "scenes/home/HomeProfile.h"

#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

void HomeProfile::Show()
{
    auto const& status = RuntimeData::Instance()->userStatus;
    icon->SetActive(TutorialManager::Instance().IsEnd());
    if (auto const path = PicturePaths::Pilot(status.PlayerIconResource().masterId, PilotPicture::IconS); !path.empty())
        ExternalResources::Show(icon, path).Forget();

    charaName->SetText(status->playerName);
    number->SetText(fmt::to_string(status.playerLevel()));
    int const span = status.playerExpNextLevel();
    fill->SetFillAmount(span > 0 ? float(status.playerExpLevel()) / float(span) : 1);
}

}
