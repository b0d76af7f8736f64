#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// The player's items.
struct WarehouseSceneArgument : SceneArgumentOf<Scenes::Warehouse>
{
};

}
