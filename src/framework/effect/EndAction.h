// What becomes of an object when what it plays is over.
#pragma once

#include "platform/Enum.h"
#include "platform/SceneObject.h"

namespace Modules {

ENUM(EndAction, None, Deactivate, Destroy, Loop)

inline void Finish(SceneObject& object, EndAction action)
{
    if (action == EndAction::Deactivate)
        object.SetActive(false);
    else if (action == EndAction::Destroy)
        object.Destroy();
}

}
