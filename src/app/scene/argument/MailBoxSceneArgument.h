#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct MailBoxSceneArgument : SceneArgumentOf<Scenes::MailBox>
{
};

}
