#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// The list of events.
struct EventTopSceneArgument : SceneArgumentOf<Scenes::Event_EventTop>
{
    std::optional<Scenes> fromScene;
};

}
