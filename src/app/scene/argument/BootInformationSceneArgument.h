#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// What the maker tells before the title.
struct BootInformationSceneArgument : SceneArgumentOf<Scenes::BootInformation>
{
};

}
