#include "scenes/unit/UnitPageScene.h"

#include "app/scene/argument/HomeSceneArgument.h"
#include "scenes/hangar/SquadPlaces.h"

namespace ziz {

void GoHome()
{
    if (auto* squads = OpenFormation())
        squads->OnHome();
    else
        SceneManager::Open<HomeSceneArgument>();
}

}
