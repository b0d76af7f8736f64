#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// Adverts before home.
struct BootInformationSceneArgument : SceneArgumentOf<Scenes::BootInformation>
{
};

}
