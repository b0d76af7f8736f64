#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// A large download, with a bar.
struct DownloadSceneArgument : SceneArgumentOf<Scenes::Download>
{
};

}
