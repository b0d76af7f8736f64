#include "scenes/unit/Lender.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "scenes/hangar/SquadPlaces.h"

namespace ziz {

CONTENT_COMPONENT(LenderPlate)

void LenderPlate::OnWake()
{
    tryButton->onClick.Subscribe(*this, [this] { TryOut(); });
}

/// Who is forming squads already sees there what it can do.
void LenderPlate::Show(std::shared_ptr<data::rt::FollowUser> player)
{
    lender = std::move(player);
    level->SetText(fmt::to_string(lender->Level()));
    playerName->SetText(lender->userData->name);
    mutual->SetActive(lender->IsMutual());
    tryButton->SetActive(lender->unit.isValid() && !OpenFormation());
}

void LenderPlate::TryOut()
{
    OrganizeSceneArgument argument;
    argument.trialUnit = lender;
    if (auto* page = SceneManager::Instance().FindAppendSceneInstance(Object()))
        argument.trialPage = page->Scene()->GetArgument();
    SceneManager::Open(std::move(argument), true);
}

}
